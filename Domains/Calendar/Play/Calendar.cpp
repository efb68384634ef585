#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "engine/scene/Button.h"
#include "engine/scene/Pointer.h"
#include "tools/play/Machine.h"

static PlayCommand calendarDay("calendarday", "DAY: the calendar next opens on that day",
                               [](PlayWords& call) -> PlayStep {
                                   DebugObserver::FireEvent<DebugEvents::DebugCalendarDay>(int32_t(call.Number()));
                                   return {};
                               });

static bool TapWhenReady(const char* path) {
    auto button = World::Root().Find(path);
    return button && button->ActiveInTree() && button->Get<Button>()->Interactable() && Pointer::Tap(button);
}

static bool CollectedOn(int32_t day) {
    auto& record = Inject<CalendarDataProvider>()->Saved();
    if (!TapWhenReady("panel/collect")) return false;
    if (day != 0 && record.CurrentDay != day)
        throw PlayFault(Format("the calendar is at day %d, not %d", int(record.CurrentDay), int(day)));
    if (!record.CollectedToday) throw PlayFault("the present was not paid");
    return true;
}

static PlayCommand
    present("present", "[DAY]: collects today's present and waits until the calendar closes; fails on another day",
            [](PlayCall& call) -> PlayStep {
                return [day = int32_t(call.Number(0)), popups = Inject<IPopupManager>(),
                        isCollected = false](float seconds) mutable {
                    if (seconds > 10)
                        throw PlayFault(isCollected ? "the calendar doesn't close" : "no present is waiting");
                    if (!isCollected) {
                        isCollected = CollectedOn(day);
                        return false;
                    }
                    TapWhenReady("lastDay/anywhere");
                    popups->CancelPopupsQueue();
                    auto top = popups->CurrentPresentedPopup();
                    if (top && *top != PopupType::Calendar) popups->ClosePopup(*top);
                    return !top;
                };
            });

static MachineSkill lastPrize(MachineTurn::Popup, [](MachineHand& hand) { return hand.TapOn("lastDay/anywhere"); });
