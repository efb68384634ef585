/*
 * Fills a bar's picture, at once or over time, and keeps an optional mark at the end of the fill.
 */
#include "Domains/Data/Widgets/ProgressBar.h"
#include "engine/scene/Object.h"

void ProgressBar::SetValue(float value, std::function<void()> onComplete) {
    // _animationSpeed is the time for a whole bar: at 2, going from 0.25 to 0.75 takes 1 second. A
    // falling value gets 0 seconds.
    float from = _fillImage->Fill(), seconds = std::max(value - from, 0.f) * _animationSpeed;
    auto fill = Animate(from, value, seconds, [this](float now) { SetValueImmediate(now); });
    _tween.Stop();
    _tween = Play(std::move(fill).Ease(_ease).OnDone([onComplete] {
        if (onComplete) onComplete();
    }));
}

void ProgressBar::SetValueImmediate(float value) {
    _fillImage->SetFill(std::clamp(value, 0.f, 1.f));
    if (!_indicationBar) return;
    _indicationBar->SetActive(value > 0 && value < 1);
    _indicationBar->SetPosition({(_fillImage->Fill() - 0.5f) * _fillImage->GetObject().Size().X, 0});
}
COMPONENT(ProgressBar)
