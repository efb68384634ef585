#include "Domains/Data/Popups/IPopupManager.h"
#include "tools/play/Commands.h"

static PlayCommand closePopups("closepopups", "closes every popup, waiting ones too", [](PlayCall&) -> PlayStep {
    return [popups = Inject<IPopupManager>()](float seconds) {
        popups->CancelPopupsQueue();
        while (auto top = popups->CurrentPresentedPopup()) {
            popups->ClosePopup(*top);
            if (popups->CurrentPresentedPopup() == top) throw PlayFault("a popup does not close");
        }
        return seconds > 0.4f; // they have faded
    };
});
