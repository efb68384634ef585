/*
 * Gives play scripts commands to close popups, to open one by its name and to get back to the
 * board by touch. A command either does its work at once or returns a step, which is called with
 * the seconds so far until it returns true. The automatic player also learns here which buttons
 * close a popup.
 */
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "Domains/Data/Support/RateUsPopupData.h"
#include "platform/ads/LocalAds.h"
#include "tools/play/Machine.h"

static PlayCommand closePopups("closepopups", "closes every popup, waiting ones too, and an ad",
                               [](PlayCall&) -> PlayStep {
                                   return [popups = Inject<IPopupManager>()](float seconds) {
                                       Inject<LocalAds>()->Close();
                                       // The queue goes first, or each popup closed below would
                                       // make room for a waiting one.
                                       popups->CancelPopupsQueue();
                                       while (auto top = popups->CurrentPresentedPopup()) {
                                           popups->ClosePopup(*top);
                                           // If the same popup is still on top, the loop would
                                           // never end, so the command fails instead.
                                           if (popups->CurrentPresentedPopup() == top)
                                               throw PlayFault("a popup does not close");
                                       }
                                       // The whole step runs again on each call until then, so
                                       // popups that open during these 0.4 s are closed too.
                                       return seconds > 0.4f; // they have faded out
                                   };
                               });

static PlayCommand popup("popup", "TYPE: opens it, as some feature would", [](PlayWords& call) -> PlayStep {
    auto type = EnumUtils<PopupType>::GetEnumTypeForDisplayName(call.Word());
    // An unknown name, a type without an entry and an entry without a template all end in the same
    // fault.
    auto popup = type ? Inject<IPopupsAssetsProvider>()->GetPopup(*type) : std::nullopt;
    // Some types have no popup yet.
    if (!popup || popup->Template.empty()) throw PlayFault("there is no such popup yet");
    PopupDataPtr data; // most popups need data
    if (*type == PopupType::RateUs) data = std::make_shared<RateUsPopupData>(RateUsTriggerType::Debug);
    Inject<IPopupManager>()->PresentPopup(*type, data);
    return {};
});

// The machine closes popups when nothing else helps.
static MachineSkill leaves(MachineTurn::Despair, [](MachineHand& hand) {
    // The names are tried in this order and the first that can be tapped ends the turn. False
    // tells that nothing here helped.
    for (auto* way : {"close", "closeButton", "collect", "tapToCollect"})
        if (hand.TapOn(way)) return true;
    return false;
});

static PlayCommand
    leave("leave", "closes whatever opens by touching it, until the player is at the board and nothing more comes",
          [](PlayCall& call) -> PlayStep {
              static constexpr float Calm = 1; // seconds
              auto isOver = [] {
                  // The pending count includes the popup that is open, so 0 means that none is
                  // open or waiting. A grid view's data provider exists only if there is a board
                  // to see.
                  return Inject<IPopupManager>()->GetPendingPopupsCount() == 0 && !Inject<LocalAds>()->IsOpen() &&
                         !Services::All<IGridViewDataProvider>().empty();
              };
              auto machine = std::make_shared<Machine>(call, 0.1f, isOver);
              return [machine, busy = 0.f](float seconds) mutable {
                  // busy holds the last time at which the machine wasn't done. If that was at 7.2
                  // s, the command ends after 8.2 s, and a popup that comes in between starts the
                  // second anew.
                  if (!(*machine)(seconds)) busy = seconds;
                  return seconds - busy > Calm;
              };
          });
