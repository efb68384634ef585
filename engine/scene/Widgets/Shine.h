#pragma once
#include "engine/scene/Widgets/Image.h"

namespace engine {

// A band of light that runs over the image of the same object now and then. It's drawn above that image and below the
// object's children, so a label stays clear.
class Shine : public Drawable {
public:
    void SetOn(bool on); // on: a sweep begins at once
    void SetStrength(float strength) { _strength = strength; }
    void Sweep() { _time = 0; } // starts a single sweep
    void Update(float seconds) override;
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _image, _on, _every, _duration, _width, _strength, &Shine::SetOn, &Shine::SetStrength,
           &Shine::Sweep)

private:
    Ref<Image> _image;
    bool _on = true;
    float _every = 4, _duration = 0.6f; // seconds
    float _width = 70, _strength = 0.35f;
    float _time = 1e6f; // since the last sweep began
};

} // namespace engine
