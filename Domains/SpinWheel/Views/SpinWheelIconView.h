#pragma once
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"
#include "engine/scene/Widgets/Bar.h"
#include "engine/scene/Widgets/Label.h"

// The way to the next wheel: how many episodes are done, and a tip that slides out and says what is left.
class SpinWheelIconView : public Component {
public:
    void UpdateUi(const SpinWheelEpisodeProgression& step, int32_t episode);
    void ShowMessage(const SpinWheelEpisodeProgression& step, int32_t episode, bool isAlert);
    void Created() override;
    DESIGN(Component, _progressBar, _progressText, _toolTip, _toolTipText, _toolTipCloseDelay, _slide)

private:
    Ref<Bar> _progressBar; // may be none
    Ref<Label> _progressText, _toolTipText;
    Ref<Object> _toolTip;
    float _toolTipCloseDelay = 4; // seconds; 0: it stays
    Vec2 _slide;                  // to where it comes from
    Running _sliding;
};
