/*
 * Sets bars to a fill at once, then moves them evenly towards _targetFill whenever the two differ.
 */
#include "Domains/Data/Widgets/SliderWithParticles.h"

void SliderWithParticles::SetupFill(float fill) {
    if (_fills.empty())
        if (auto own = GetObject().Get<Bar>()) _fills.push_back(own);
    SetImagesFill(fill);
    _targetFill = fill;
    _initialSet = true;
}
void SliderWithParticles::SetImagesFill(float fill) {
    _currentFill = fill;
    for (auto& bar : _fills) bar->SetFill(fill);
}
void SliderWithParticles::Update(float seconds) {
    if (!_initialSet || _currentFill == _targetFill) return;
    float step = seconds * _progressSmoothness;
    // The clamp lands exactly on the target, which ends the movement: from 0.45 to 0.5 with a step
    // of 0.1 gives 0.5.
    SetImagesFill(std::clamp(_targetFill, _currentFill - step, _currentFill + step));
}

COMPONENT(SliderWithParticles)
