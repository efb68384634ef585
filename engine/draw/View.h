#pragma once
#include "engine/core/Core.h"

namespace engine {

// The part of the world that the window shows, and the way from pixels to the world and back. The 1440 canvas units
// across always fit: taller phones see more above and below, wider windows get margins at the sides.
struct View {
    static constexpr float CanvasUnit = 10.f / 2560; // the length of a canvas unit in the world

    int W = 1080, H = 1920; // pixels
    Vec2 Centre;
    float Height = 10;
    bool operator==(const View&) const = default;

    static View For(int w, int h, float foot = 0) { // foot: canvas units that stay free at the bottom
        float shape = float(h) / float(std::max(w, 1));
        return {.W = w, .H = h, .Height = CanvasUnit * std::max(2560 + foot, 1440 * shape)};
    }
    float PixelsPerUnit() const { return float(H) / Height; }
    Vec2 ToWorld(Vec2 pixel) const { // pixels count from the upper left corner
        float k = PixelsPerUnit();
        return {(pixel.X - float(W) / 2) / k + Centre.X, (float(H) / 2 - pixel.Y) / k + Centre.Y};
    }
    Vec2 ToPixel(Vec2 world) const {
        float k = PixelsPerUnit();
        return {(world.X - Centre.X) * k + float(W) / 2, float(H) / 2 - (world.Y - Centre.Y) * k};
    }
    Rect Shown() const {
        float wide = float(W) / PixelsPerUnit();
        return {Centre.X - wide / 2, Centre.Y - Height / 2, wide, Height};
    }
};

} // namespace engine
