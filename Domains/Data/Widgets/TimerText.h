#pragma once
#include "Domains/Data/Core/ITimerService.h"
#include "engine/scene/Widgets/Label.h"

// The time that a timer has left.
class TimerText : public Component {
public:
    void Follow(TimerPtr timer); // none: the text stays
    void Update(float) override;
    DESIGN(Component, _time)

private:
    Ref<Label> _time;
    TimerPtr _timer;
    int _shownSeconds = -1;
};
