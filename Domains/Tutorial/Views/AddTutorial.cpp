#include "Domains/Tutorial/FtueDataProvider.h"
#include "Domains/Tutorial/FtueService.h"
#include "Domains/Tutorial/SkippedLessons.h"
#include "Domains/Tutorial/Views/Lessons.h"

void AddTutorial(Services& services) {
    services.Add<FtueDataProvider, IFtueDataProvider, ICaseSettings, IEpisodeProgression, IInitialBalanceProvider,
                 ISavedDataLoader<TutorialSaveData>>();
    services.Add<FtueService, IRemoteConfigLoader>();
    services.Add<SkippedLessons, IStartupStep>();
    AddMergeLessons(services);
    AddCaseLessons(services);
    AddTaskLessons(services);
    AddGiftsLesson(services);
}
