#pragma once
#include "Domains/Data/Core/ITimerService.h"
#include "engine/scene/Widgets/Label.h"

// Shows how much time a timer has left.
class TimerText : public Component {
public:
    void Follow(TimerPtr timer); // null: the text stays as it is
    void Update(float) override;
    DESIGN(Component, _time)

private:
    Ref<Label> _time;
    TimerPtr _timer;
    int _shownSeconds = -1;
};
