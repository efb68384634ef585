#pragma once
#include "Domains/Data/Items/ItemAmounts.h"
#include "engine/scene/Widgets/Bar.h"

// At the foot of the book: a button is sewn on for each finished part, and behind them wait the rewards.
class SketchBookPageProgress : public Component {
public:
    void Setup(int done, int parts, const std::vector<ItemRewardData>& rewards);
    void Collected(int parts); // the rewards are gone, and a seal stands in their place
    DESIGN(Component, _slider, _completedSlider, _buttons, _rewards, _seal)

private:
    void ShowBar(Ref<Bar> bar, int done, int parts, float width);
    Ref<Bar> _slider, _completedSlider;
    Ref<Object> _buttons, _rewards, _seal;
};
