/*
 * Sends a band of light over an image, timed by one clock that Update advances and Draw compares
 * with _duration.
 */
#include "engine/scene/Widgets/Shine.h"

namespace engine {

void Shine::SetOn(bool on) {
    if (std::exchange(_on, on) != on && on) Sweep();
}

void Shine::Update(float seconds) {
    _time += seconds;
    // At first _time is far above _every, so the first update already begins a sweep.
    if (_on && _time >= _every) _time = 0;
}

void Shine::Draw(DrawList& list, const DrawContext& context) {
    if (_time >= _duration || !_image || !_image->ShownPicture()) return;
    float phase = EaseAt(Ease::InOutSine, _time / _duration);
    Color light = Color{}.Faded(_strength * context.Alpha);
    list.Shine(context.Matrix, _image->PictureArea(context.Area), *_image->ShownPicture(), phase, _width, light,
               _image->Corners());
}

COMPONENT(Shine)

} // namespace engine
