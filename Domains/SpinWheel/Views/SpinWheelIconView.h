#pragma once
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"
#include "engine/scene/Widgets/Bar.h"
#include "engine/scene/Widgets/Label.h"

// The progress to the next wheel, with a tip that slides out and shows how many episodes are left.
class SpinWheelIconView : public Component {
public:
    void UpdateUi(const SpinWheelEpisodeProgression& step, int32_t episode);
    void ShowMessage(const SpinWheelEpisodeProgression& step, int32_t episode, bool isAlert);
    void Created() override;
    DESIGN(Component, _progressBar, _progressText, _toolTip, _toolTipText, _toolTipCloseDelay, _slide)

private:
    Ref<Bar> _progressBar; // may be missing
    Ref<Label> _progressText, _toolTipText;
    Ref<Object> _toolTip;
    float _toolTipCloseDelay = 4; // seconds; 0: the tip stays open
    Vec2 _slide;                  // how far from its place the tip starts
    Running _sliding;
};
