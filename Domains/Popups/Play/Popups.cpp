#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "platform/ads/LocalAds.h"
#include "tools/play/Commands.h"

static PlayCommand closePopups("closepopups", "closes every popup, waiting ones too, and an ad",
                               [](PlayCall&) -> PlayStep {
                                   return [popups = Inject<IPopupManager>()](float seconds) {
                                       Inject<LocalAds>()->Close();
                                       popups->CancelPopupsQueue();
                                       while (auto top = popups->CurrentPresentedPopup()) {
                                           popups->ClosePopup(*top);
                                           if (popups->CurrentPresentedPopup() == top)
                                               throw PlayFault("a popup does not close");
                                       }
                                       return seconds > 0.4f; // they have faded
                                   };
                               });

static PlayCommand popup("popup", "TYPE: opens it, as some feature would", [](PlayWords& call) -> PlayStep {
    auto type = EnumUtils<PopupType>::GetEnumTypeForDisplayName(call.Word());
    if (!type) throw PlayFault("there is no such popup");
    Inject<IPopupManager>()->PresentPopup(*type);
    return {};
});
