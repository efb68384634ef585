#include "Domains/Sketchbook/SketchBookDataProvider.h"
#include "Domains/Sketchbook/SketchBookRewards.h"
#include "Domains/Sketchbook/SketchBookService.h"
#include "Domains/Sketchbook/Views/SketchBookLessons.h"

void AddSketchbook(Services& services) {
    services.Add<SketchBookDataProvider, ISketchBookDataProvider, ISketchBookDataConfigurator,
                 ISavedDataLoader<SketchBookSaveData>>();
    services.Add<SketchBookRewards>();
    services.Add<SketchBookService, IRemoteConfigLoader>();
    AddSketchBookLesson(services);
}
