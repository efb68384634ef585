/*
 * Adds the popup services to Services, each with the interfaces under which others can ask for it.
 */
#include "Domains/Popups/LoadingScreenManager.h"
#include "Domains/Popups/PopupsResourcesConfiguration.h"
#include "Domains/Popups/Views/FreeMoment.h"
#include "Domains/Popups/Views/PopupManager.h"
#include "Domains/Popups/Views/PopupPrefabCache.h"

void AddPopups(Services& services) {
    services.Add<PopupsResourcesConfiguration, IPopupsAssetsProvider>();
    services.Add<PopupPrefabCache>();
    services.Add<PopupManager, IPopupManager>();
    // ISavedPart is listed too because its waiting popups belong to the saved progress.
    services.Add<FreeMoment, IFreeMoment, ISavedPart>();
    services.Add<LoadingScreenManager, ILoadingScreenManager>();
}
