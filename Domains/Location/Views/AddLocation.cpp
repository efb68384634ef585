/*
 * Registers the location services under the interfaces through which other code asks for them. The
 * container and tag services answer to two interfaces each, the others to one.
 */
#include "Domains/Location/ViewContainerService.h"
#include "Domains/Location/ViewLockService.h"
#include "Domains/Location/ViewServices.h"

void AddLocation(Services& services) {
    services.Add<ViewContainerService, IViewContainerService, IViewContainerSubscriber>();
    services.Add<ViewTagService, IViewTagService, IViewsProvider<UiTagType, Ref<IViewContainer>>>();
    services.Add<ViewAnchorService, IViewAnchorService>();
    services.Add<ViewParticlesService, IViewParticlesService>();
    services.Add<ViewLockService, IViewLockService>();
}
