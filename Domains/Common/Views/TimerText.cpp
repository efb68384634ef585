#include "Domains/Data/Widgets/TimerText.h"

void TimerText::Follow(TimerPtr timer) {
    _timer = std::move(timer);
    _shownSeconds = -1;
}
void TimerText::Update(float) {
    if (!_timer) return;
    int seconds = int(_timer->SecondsLeft);
    if (std::exchange(_shownSeconds, seconds) != seconds) _time->SetText(_timer->GetTimeLeftFormatted());
}

COMPONENT(TimerText)
