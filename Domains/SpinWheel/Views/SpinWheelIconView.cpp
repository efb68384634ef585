/*
 * Shows the progress to the next wheel and, on request, a tip that slides in and may fade out
 * after a delay. ShowMessage updates the numbers first, even when it then shows no tip.
 */
#include "Domains/SpinWheel/Views/SpinWheelIconView.h"
#include "engine/core/Format.h"
#include "engine/scene/Moves.h"

void SpinWheelIconView::Created() { _toolTip->SetActive(false); }

void SpinWheelIconView::UpdateUi(const SpinWheelEpisodeProgression& step, int32_t episode) {
    _progressText->SetText(
        Format("%d/%d", int(step.GetTotalCompletedEpisodes(episode)), int(step.GetTotalEpisodesToComplete())));
    if (_progressBar) _progressBar->SetFill(step.GetProgressionPercentage(episode));
}

void SpinWheelIconView::ShowMessage(const SpinWheelEpisodeProgression& step, int32_t episode, bool isAlert) {
    static constexpr float Slide = 0.25f; // seconds
    UpdateUi(step, episode);
    int left = step.GetEpisodesLeftToComplete(episode);
    // No new tip while one is moving: home is read from the current position, so a second start
    // would take a place halfway as the new home.
    if (left < 1 || _sliding.Active()) return;
    _toolTipText->SetText(
        Format("%s %d MORE %s TO", isAlert ? "ONLY" : "COMPLETE", left, left == 1 ? "EPISODE" : "EPISODES"));
    Vec2 home = _toolTip->Position();
    _toolTip->SetActive(true);
    _toolTip->SetAlpha(0);
    _toolTip->SetPosition(home + _slide);
    auto slide = MoveTo(_toolTip, home, Slide).Ease(Ease::OutBack).With(FadeTo(_toolTip, 1, Slide));
    // With a delay of 0, the motion ends when the tip has slid in, and nothing here hides it.
    if (_toolTipCloseDelay > 0)
        slide = std::move(slide).Wait(_toolTipCloseDelay).Then(FadeTo(_toolTip, 0, Slide)).OnDone([this] {
            _toolTip->SetActive(false);
        });
    _sliding = Play(std::move(slide).Real());
}
COMPONENT(SpinWheelIconView)
