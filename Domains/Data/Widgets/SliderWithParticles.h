#pragma once
#include "engine/scene/Widgets/Bar.h"

// Bars that glide to their value. SetupFill() has to be called first.
class SliderWithParticles : public Component {
public:
    void SetupFill(float fill); // fills the bar at once
    void SetTargetFill(float fill) { _targetFill = fill; }
    bool InitialSet() const { return _initialSet; }
    void Update(float seconds) override;
    DESIGN(Component, _fills, _progressSmoothness, &SliderWithParticles::SetupFill, &SliderWithParticles::SetTargetFill)

private:
    void SetImagesFill(float fill);
    std::vector<Ref<Bar>> _fills;  // empty: the bar on the same object
    float _progressSmoothness = 5; // full bars a second
    float _targetFill = 0, _currentFill = 0;
    bool _initialSet = false;
};
