#pragma once
#include "Domains/Data/Items/ItemAmounts.h"
#include "engine/scene/Widgets/Bar.h"

// The bar below the book. Each finished part adds a sewn button, and the rewards wait at its end.
class SketchBookPageProgress : public Component {
public:
    void Setup(int done, int parts, const std::vector<ItemRewardData>& rewards);
    void Collected(int parts); // shows a seal instead of the rewards
    DESIGN(Component, _slider, _completedSlider, _buttons, _rewards, _seal)

private:
    void ShowBar(Ref<Bar> bar, int done, int parts, float width);
    Ref<Bar> _slider, _completedSlider;
    Ref<Object> _buttons, _rewards, _seal;
};
