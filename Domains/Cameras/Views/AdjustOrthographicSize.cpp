#include "engine/scene/Canvas.h"

namespace {

// For scenes that are wider than a phone. The camera zooms out until all of the scene is visible. Canvases keep their
// size.
class AdjustOrthographicSize : public Component {
    void Created() override {
        Listen(Screen::Changed, &AdjustOrthographicSize::UpdateRatio);
        UpdateRatio();
    }
    void Destroyed() override { Screen::Look({}); }
    void UpdateRatio() {
        auto& shown = Screen::Shown();
        auto usual = View::For(shown.W, shown.H).Shown();
        float zoom = std::min(1.f, usual.W / (_targetAspectRatio * WorldHeight));
        if (std::exchange(_zoom, zoom) != zoom) Screen::Look(shown.Centre, zoom);
    }
    static constexpr float WorldHeight = 10;
    float _targetAspectRatio = 0.5f; // width of the scene / height
    float _zoom = 1;
    DESIGN(Component, _targetAspectRatio, &AdjustOrthographicSize::UpdateRatio)
};
COMPONENT(AdjustOrthographicSize)

} // namespace
