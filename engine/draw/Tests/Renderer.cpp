#include "engine/draw/Renderer.h"
#include <cstdlib>

// One window for all pictures of the tests; it needs no screen.
static Renderer& Screen() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    static Renderer renderer({.Title = "test", .W = 100, .H = 100});
    return renderer;
}

// Drivers round a little differently.
static bool Shows(const Pixels& picture, int x, int y, uint32_t rgb) {
    const uint8_t* pixel = &picture.Data[size_t(y * picture.W + x) * 4];
    for (int i = 0; i < 3; i++)
        if (std::abs(pixel[i] - int(rgb >> (16 - 8 * i) & 255)) > 3) return false;
    return true;
}

TEST_CASE("everything is drawn in its colours and places") {
    View view{.W = 100, .H = 100, .Height = 100};
    Pixels pixels{2, 1, {0, 0, 255, 255, 128, 0, 0, 128}}; // red, half-transparent blue
    Sprite sprite{.Page = AddPage(pixels), .W = 2, .H = 1};
    DrawList list;
    list.Solid({}, {-50, -50, 100, 50}, Color::Hex(0x00FF00));
    list.Image({}, {-50, -50, 100, 100}, sprite);
    list.Image({}, {40, 40, 10, 10}, sprite, {.Flash = 1});
    list.SetClip({{-50, -20, 20, 20}, 10});
    list.Solid({}, {-50, -50, 100, 100}, Color::Hex(0xFFFFFF));
    Pixels picture = Screen().Picture(list, view, Color::Hex(0));

    CHECK(Shows(picture, 10, 10, 0xFF0000));
    CHECK(Shows(picture, 85, 20, 0x000080));
    CHECK(Shows(picture, 85, 90, 0x007F80));
    CHECK(Shows(picture, 91, 5, 0xFFFFFF));
    CHECK(Shows(picture, 10, 60, 0xFFFFFF));
    CHECK(Shows(picture, 0, 50, 0xFF0000)); // cut off by the round corner
    DropPage(sprite.Page);
}

TEST_CASE("a tint colours every channel for itself") {
    View view{.W = 64, .H = 64, .Height = 64};
    Pixels pixels{1, 1, {200, 150, 100, 220}};
    Sprite sprite{.Page = AddPage(pixels), .W = 1, .H = 1};
    DrawList list;
    list.Solid({}, {-32, -32, 64, 64}, Color::Hex(0x204060));
    list.Image({}, {-32, -32, 64, 64}, sprite, {.Tint = {230, 120, 60, 180}});
    CHECK(Shows(Screen().Picture(list, view), 30, 30, 0x4C4B47));
    DropPage(sprite.Page);
}
