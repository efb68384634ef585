#include "engine/scene/Canvas.h"

namespace {

// Fits a view that was drawn for one width into whatever room there is. A narrower screen gives it more height, a wider
// one leaves its sides free.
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

// Grows with the height that a tall phone has to spare. Its place stays as wide as it was, so it shows less of its row.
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
    float _growth = 0.0003125; // with each unit more
    float _most = 1.2f;
    DESIGN(Component, _usual, _growth, _most)
};
COMPONENT(GrowsWithHeight)

} // namespace
