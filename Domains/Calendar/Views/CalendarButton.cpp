/*
 * Keeps a studio button in step with the calendar and opens its popup. A refresh runs on creation
 * and then about twice a second, and switches between the badge and the countdown. A tap asks the
 * calendar again instead of relying on the last refresh, then opens the popup or hints at the time
 * left.
 */
#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Widgets/CountBadge.h"
#include "engine/scene/Button.h"

namespace {

// The calendar in the studio. It shows a badge while a present is waiting, otherwise the time until the next one.
class CalendarButton : public Component {
    void Created() override {
        Listen(GetObject().Get<Button>()->Clicked, &CalendarButton::OnClick);
        Refresh();
    }
    void Update(float seconds) override {
        _sinceRefresh += seconds;
        if (_sinceRefresh >= 0.5f) Refresh();
    }
    void Refresh() {
        _sinceRefresh = 0;
        bool waits = _calendar->CanShowCalendar();
        _badge->SetCount(waits ? 1 : 0);
        _time->SetActive(!waits);
        if (!waits) _timeText->SetText(TimeLeft());
    }
    std::string TimeLeft() const {
        double seconds = TimeUtils::GetSecondsBetweenDateAndNow(_calendar->NextDayTime());
        // A moment that has already passed gives negative seconds: -0.3 becomes 0, so the text
        // doesn't count below zero.
        return TimeUtils::FormatSecondsToTimeString(float(std::max(seconds, 0.)), true);
    }
    void OnClick() {
        if (_calendar->CanShowCalendar()) return _popupManager->PresentPopup(PopupType::Calendar);
        ShowTextHint("Next present in\n" + TimeLeft(), GetObject().WorldPosition());
    }

    Ref<CountBadge> _badge;
    Ref<Object> _time;
    Ref<Label> _timeText;
    DESIGN(Component, _badge, _time, _timeText)

    float _sinceRefresh = 0;
    Inject<CalendarDataProvider> _calendar;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(CalendarButton)

} // namespace
