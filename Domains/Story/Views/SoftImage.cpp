#include "Domains/Story/Views/SoftImage.h"

void SoftImage::TurnInto(const Sprite* picture, float seconds) {
    if (picture == Picture()) return;
    _turning.Stop();
    _before = picture ? Picture() : nullptr;
    SetPicture(picture);
    if (!_before) return;
    _part = 0;
    auto turn = Animate(0, 1, seconds, [this](float part) { _part = part; });
    _turning = Play(std::move(turn).OnDone([this] { _before = nullptr; }));
}

// First the new one covers the old one, then what still looks out from behind it goes.
void SoftImage::Draw(DrawList& list, const DrawContext& context) {
    if (!_before) return Image::Draw(list, context);
    auto draw = [&](const Sprite* picture, float alpha) {
        SetPicture(picture);
        Image::Draw(list, {context.Matrix, context.Area, context.Alpha * std::min(alpha, 1.f)});
    };
    auto* now = Picture();
    draw(_before, 2 - 2 * _part);
    draw(now, 2 * _part);
}

COMPONENT(SoftImage)
