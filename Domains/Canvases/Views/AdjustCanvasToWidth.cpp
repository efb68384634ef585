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

} // namespace
