#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/BoardLowerMenuItemView.h"
#include "Domains/Data/Widgets/CountBadge.h"

namespace {

// The board's way home. Its badge says that the calendar has a present.
class LobbyBoardFooterView : public BoardLowerMenuItemView, public IReturnedFromBackgroundHandler {
    void Start() override {
        After(RealSeconds(1), [this] { TryUpdateNotificationsStatus(); });
        Listen(_lockUi->OnUnLocked, &LobbyBoardFooterView::TryUpdateNotificationsStatus);
        _applicationLifeCycleService->RegisterHandler(this);
    }
    void OnReturnedFromBackground(float) override { TryUpdateNotificationsStatus(); }

    void TryUpdateNotificationsStatus() {
        _badge->SetCount(!_lockUi->IsLocked() && _calendarDataProvider->CanShowCalendar() ? 1 : 0);
    }
    void OnClick() override {
        if (TryClickLockedFeature()) UiEventsObserver::FireEvent(UIEvents::UiGoToLobby);
    }

    Ref<CountBadge> _badge;
    DESIGN(BoardLowerMenuItemView, _badge)

    Inject<ICalendarDataProvider> _calendarDataProvider;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
COMPONENT(LobbyBoardFooterView)

} // namespace
