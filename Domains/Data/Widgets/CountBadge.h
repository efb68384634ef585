#pragma once
#include "engine/scene/Widgets/Label.h"

// How many things wait behind a button. It hides when there are none, and jumps when there are more.
class CountBadge : public Component {
public:
    void SetCount(int count);
    DESIGN(Component, _count, &CountBadge::SetCount)

private:
    Ref<Label> _count;
    int _shown = 0;
};
