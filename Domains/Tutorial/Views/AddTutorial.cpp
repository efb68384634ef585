/*
 * Registers the tutorial's data provider, its configuration loader and the groups of lessons.
 */
#include "Domains/Tutorial/FtueDataProvider.h"
#include "Domains/Tutorial/FtueService.h"
#include "Domains/Tutorial/Views/Lessons.h"

void AddTutorial(Services& services) {
    services.Add<FtueDataProvider, IFtueDataProvider, ICaseSettings, IEpisodeProgression, IInitialBalanceProvider,
                 ISavedDataLoader<TutorialSaveData>>();
    services.Add<FtueService, IRemoteConfigLoader>();
    // The order of these calls is a ranking: of several lessons that could begin at once, the one
    // registered first does.
    AddMergeLessons(services);
    AddCaseLessons(services);
    AddTaskLessons(services);
    AddGiftsLesson(services);
    AddRefillLessons(services);
    AddBoosterLessons(services);
    AddRoomLessons(services);
}
