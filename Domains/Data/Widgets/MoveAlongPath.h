#pragma once
#include "engine/scene/Object.h"

// Sends an object along a smooth path, looking where it goes. It starts at the second point: the first is where it came
// from.
struct MoveAlongPath {
    struct Scatter { // added to each point it has yet to reach
        Vec2 Least, Most;
    };
    static Running Animate(Ref<Object> toAnimate, std::vector<Vec2> points, float speed, Ease easeType,
                           std::optional<Scatter> scatter = {}, bool reversePath = false); // world units a second
};
