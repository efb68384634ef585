#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// Turns a drawn shape into a picture of `w` by `h` distances to its outline: 0.5 on the outline, 1 at `reach` inside, 0
// at `reach` outside. `grey` is the shape, `fine` times as wide and high, and `reach` counts its pixels.
std::vector<_Float16> DistanceField(const std::vector<uint8_t>& grey, int w, int h, int fine, float reach);

} // namespace engine
