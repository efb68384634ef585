#pragma once
#include "engine/scene/Widgets/Label.h"

// Shows how many things wait behind a button. Hidden if there are none; jumps when the number grows.
class CountBadge : public Component {
public:
    void SetCount(int count);
    DESIGN(Component, _count, &CountBadge::SetCount)

private:
    Ref<Label> _count;
    int _shown = 0;
};
