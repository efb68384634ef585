#pragma once
#include "engine/core/Math.h"

#include <cstdint>

namespace engine {

// A cell of the board: column and row, counted from the lower left corner.
struct Int2 {
    int32_t X = 0, Y = 0;
    auto operator<=>(const Int2&) const = default;
    static const Int2 Zero, One, Left, Right, Up, Down;

    constexpr Int2 Offset(int32_t x, int32_t y) const { return {X + x, Y + y}; }
    constexpr Vec2 ToFloat2(float x = 0, float y = 0) const { return {float(X) + x, float(Y) + y}; }
    float DistanceTo(Int2 other) const { return Length(ToFloat2() - other.ToFloat2()); }
    static Int2 Floored(Vec2 point) { return {Whole(std::floor(point.X)), Whole(std::floor(point.Y))}; }
    // From the middle between two cells, it goes to the even one.
    static Int2 Nearest(Vec2 point) { return {Whole(std::nearbyint(point.X)), Whole(std::nearbyint(point.Y))}; }

private:
    // A press in a window without height has no sensible position. This number is outside of every board.
    static int32_t Whole(float value) { return std::fabs(value) < 1e6f ? int32_t(value) : -1'000'000; }
};
inline constexpr Int2 Int2::Zero{0, 0}, Int2::One{1, 1}, Int2::Left{-1, 0}, Int2::Right{1, 0}, Int2::Up{0, 1},
    Int2::Down{0, -1};

} // namespace engine
