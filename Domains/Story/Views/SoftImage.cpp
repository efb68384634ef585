#include "Domains/Story/Views/SoftImage.h"

void SoftImage::TurnInto(const std::string& picture, float seconds) {
    _seconds = seconds;
    if (picture.empty()) _before = nullptr;
    Show(picture);
}

void SoftImage::Await() {
    _turning.Stop();
    _before = ShownPicture();
    _part = 1;
    ClearTargetImage();
}

void SoftImage::Arrive(const Sprite* sprite, bool isLate) {
    if (isLate) _before = nullptr;
    if (!_before) return AddressableUiImage::Arrive(sprite, isLate);
    SetSpriteSimple(sprite);
    _part = 0;
    auto turn = Animate(0, 1, _seconds, [this](float part) { _part = part; });
    _turning = Play(std::move(turn).OnDone([this] { _before = nullptr; }));
}

// First the new picture fades in above the old one. Then the old one fades out where it is still visible.
void SoftImage::Draw(DrawList& list, const DrawContext& context) {
    if (!_before) return AddressableUiImage::Draw(list, context);
    auto draw = [&](const Sprite* picture, float alpha) {
        SetPicture(picture);
        Image::Draw(list, {context.Matrix, context.Area, context.Alpha * std::min(alpha, 1.f)});
    };
    auto* now = ShownPicture();
    draw(_before, 2 - 2 * _part);
    draw(now, 2 * _part);
}

COMPONENT(SoftImage)
