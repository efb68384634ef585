#pragma once
#include "engine/scene/Widgets/Bar.h"

// Bars that glide to their value. They stand still until they were set up once.
class SliderWithParticles : public Component {
public:
    void SetupFill(float fill); // at once
    void SetTargetFill(float fill) { _targetFill = fill; }
    bool InitialSet() const { return _initialSet; }
    void Update(float seconds) override;
    DESIGN(Component, _fills, _progressSmoothness, &SliderWithParticles::SetupFill, &SliderWithParticles::SetTargetFill)

private:
    void SetImagesFill(float fill);
    std::vector<Ref<Bar>> _fills;  // none: the one on its own object
    float _progressSmoothness = 5; // whole bars a second
    float _targetFill = 0, _currentFill = 0;
    bool _initialSet = false;
};
