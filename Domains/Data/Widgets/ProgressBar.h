#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Bar.h"

// A bar with a marker at the end of its fill. It grows slowly, but shrinks at once.
class ProgressBar : public Component {
public:
    // From 0 to 1. If it is called again before the end, only the last onComplete is called.
    void SetValue(float value, std::function<void()> onComplete = {});
    void SetValueImmediate(float value);
    DESIGN(Component, _fillImage, _indicationBar, _animationSpeed, _ease, &ProgressBar::SetValueImmediate)

private:
    Ref<Bar> _fillImage;
    Ref<Object> _indicationBar; // may be none
    float _animationSpeed = 3;  // seconds from empty to full
    engine::Ease _ease = Ease::Linear;
    Running _tween;
};
