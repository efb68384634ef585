#pragma once
#include "engine/scene/Object.h"

// Moves an object along a smooth path and turns it in the direction of its flight. The object starts at the second
// point; the first point only gives the curve its direction.
struct MoveAlongPath {
    struct Scatter { // a random offset for each point ahead
        Vec2 Least, Most;
    };
    static Running Animate(Ref<Object> toAnimate, std::vector<Vec2> points, float speed, Ease easeType,
                           std::optional<Scatter> scatter = {}, bool reversePath = false); // world units a second
};
