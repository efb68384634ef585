#include "Domains/Cameras/Views/LetterBoxer.h"
#include "engine/scene/Canvas.h"

Rect LetterBoxer::Viewport(Vec2 screen, Vec2 target, CameraAspectType aspectType) {
    target = {std::max(1.f, target.X), std::max(1.f, target.Y)};
    float scale = std::min(screen.X / target.X, screen.Y / target.Y);
    if (aspectType == CameraAspectType::BestPixelPerfectFit && scale >= 1) scale = std::floor(scale);
    Vec2 size{target.X * scale / screen.X, target.Y * scale / screen.Y};
    return {(1 - size.X) / 2, (1 - size.Y) / 2, size.X, size.Y};
}

void LetterBoxer::Created() {
    Listen(Screen::Changed, &LetterBoxer::Fit);
    Fit();
}

void LetterBoxer::Fit() {
    auto& shown = Screen::Shown();
    Rect part = Viewport({float(shown.W), float(shown.H)}, _target, _aspectType);
    GetObject().SetStretch({part.W, part.H});
    GetObject().SetSize({0, 0});
    GetObject().SetClip(true);
}

COMPONENT(LetterBoxer)
