#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "engine/scene/Button.h"
#include "engine/scene/Pointer.h"
#include "tools/play/Commands.h"

static PlayCommand calendarDay("calendarday", "DAY: today is that day of the calendar, from the next opening on",
                               [](PlayCall& call) -> PlayStep {
                                   DebugObserver::FireEvent<DebugEvents::DebugCalenderDay>(int32_t(call.Number()));
                                   return {};
                               });

static bool TapWhenReady(const char* path) {
    auto button = World::Root().Find(path);
    return button && button->ActiveInTree() && button->Get<Button>()->Interactable() && Pointer::Tap(button);
}

// What follows the calendar is closed as well.
static PlayCommand present("present", "collects today's present from the calendar and waits until it is closed",
                           [](PlayCall&) -> PlayStep {
                               Inject<IPopupManager> popups;
                               auto collected = std::make_shared<bool>(false);
                               return [=](float seconds) {
                                   if (seconds > 15) throw PlayFault(*collected ? "the calendar stays open" : "there is no present to collect");
                                   if (!*collected) return *collected = TapWhenReady("panel/collect"), false;
                                   TapWhenReady("lastDay/anywhere");
                                   if (popups->IsPresentingPopupOfType(PopupType::Calendar)) return false;
                                   popups->CancelPopupsQueue();
                                   if (auto next = popups->CurrentPresentedPopup()) popups->ClosePopup(*next);
                                   return !popups->IsPresentingAnyPopup();
                               };
                           });
