#include "Domains/Sketchbook/Views/SketchBookPageProgress.h"
#include "Domains/Data/Widgets/ItemDisplays.h"

void SketchBookPageProgress::ShowBar(Ref<Bar> bar, int done, int parts, float width) {
    for (auto& each : {_slider, _completedSlider}) each->SetActive(each == bar);
    bar->GetObject().SetSize({width, bar->GetObject().Size().Y});
    bar->SetFill(parts ? float(done) / float(parts) : 0);
    DestroyChildren(_buttons);
    for (int i = 0; i < parts; ++i) {
        auto button = Instantiate<Image>(i < done ? "book/sewn" : "book/unsewn", _buttons);
        button->GetObject().SetPosition({width * float(i + 1) / float(parts), 0});
    }
}

void SketchBookPageProgress::Setup(int done, int parts, const std::vector<ItemRewardData>& rewards) {
    static constexpr float Room = 1240, RewardWidth = 160;
    ShowBar(_slider, done, parts, Room - RewardWidth * float(rewards.size()));
    _seal->SetActive(false);
    _rewards->SetActive(true);
    DestroyChildren(_rewards);
    for (auto& reward : rewards) Instantiate<ItemDisplayUI>("book/reward", _rewards)->Setup(reward);
}

void SketchBookPageProgress::Collected(int parts) {
    static constexpr float Room = 1000;
    ShowBar(_completedSlider, parts, parts, Room);
    _seal->SetActive(true);
    _rewards->SetActive(false);
}

COMPONENT(SketchBookPageProgress)
