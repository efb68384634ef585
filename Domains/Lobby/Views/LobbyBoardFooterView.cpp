#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/BoardLowerMenuItemView.h"
#include "Domains/Data/Widgets/CountBadge.h"

namespace {

// The button that leads from the board to the studio. Its badge appears when the calendar has a present, even if that
// happens during play, at noon.
class LobbyBoardFooterView : public BoardLowerMenuItemView {
    void Start() override { ShowBadge(); }
    void ShowBadge() {
        _badge->SetCount(!_lockUi->IsLocked() && _calendarDataProvider->CanShowCalendar() ? 1 : 0);
        After(RealSeconds(1), [this] { ShowBadge(); });
    }
    void OnClick() override {
        if (TryClickLockedFeature()) UiEventsObserver::FireEvent(UIEvents::UiGoToLobby);
    }

    Ref<CountBadge> _badge;
    DESIGN(BoardLowerMenuItemView, _badge)

    Inject<ICalendarDataProvider> _calendarDataProvider;
};
COMPONENT(LobbyBoardFooterView)

} // namespace
