/*
 * Plays a named motion on its object. Starting and stopping both return to the resting scale
 * first.
 */
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "engine/scene/Motions.h"

void LeanAnimations::Start() {
    if (_autoPlay) Scale();
}
void LeanAnimations::Scale(std::function<void()> onComplete) {
    StopAnimation();
    _running = Play(Motion(_motion, this).Repeat(_times).Real().OnDone(std::move(onComplete)));
}
void LeanAnimations::StopAnimation() {
    // Stopped first, so the motion cannot overwrite the restored scale.
    _running.Stop();
    GetObject().SetScale(_rest);
}

COMPONENT(LeanAnimations)
