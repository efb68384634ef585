#include "engine/scene/Canvas.h"

namespace {

// Fits a view that was designed for one width into any screen. On a narrower screen it gets more height, and on a wider
// one its sides stay free.
class AdjustCanvasToWidth : public Component {
    void Created() override {
        Listen(Screen::Changed, &AdjustCanvasToWidth::Fit);
        Fit();
    }
    void Fit() {
        Vec2 room = GetObject().Parent()->Size();
        float scale = std::min(room.X / _reference.X, room.Y / _reference.Y);
        GetObject().SetScale(scale);
        GetObject().SetSize({_reference.X, room.Y / scale});
    }
    Vec2 _reference{1440, 2560};
    DESIGN(Component, _reference)
};
COMPONENT(AdjustCanvasToWidth)

// Grows on tall phones, which have height to spare. Its width on the screen stays the same, so less of its row is
// visible.
class GrowsWithHeight : public Component {
    void Created() override { Fit(); }
    void Resized() override { Fit(); }
    void Fit() {
        float spare = Screen::Shown().Shown().H / View::CanvasUnit - _usual;
        float scale = std::clamp(1 + spare * _growth, 1.f, _most);
        Vec2 place = GetObject().Parent()->Size();
        GetObject().SetScale(scale);
        GetObject().SetSize({place.X / scale, place.Y});
    }
    float _usual = 2560;       // units
    float _growth = 0.0003125; // for each unit of height above _usual
    float _most = 1.2f;
    DESIGN(Component, _usual, _growth, _most)
};
COMPONENT(GrowsWithHeight)

} // namespace
