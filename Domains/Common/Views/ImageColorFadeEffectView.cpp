/*
 * Fades an image from one colour to another, on creation or on demand, then calls its listeners
 * and hides itself if asked to.
 */
#include "engine/scene/Widgets/Image.h"

namespace {

class ImageColorFadeEffectView : public Component {
    void Created() override {
        if (_fadeOnAwake) Fade();
    }
    void Fade() {
        // A second call does not restart a running fade.
        if (_fading.Active()) return;
        _image->SetTint(_instruction.StartColor);
        auto fade = ColorTo(_image, _instruction.EndColor, _instruction.Duration).Ease(_instruction.Ease);
        _fading = Play(std::move(fade).OnDone([this] {
            // The listeners are called first, while the object is still active.
            _onComplete();
            if (_disableOnEnd) SetActive(false);
        }));
    }
    struct FadeInstruction {
        float Duration = 1; // seconds
        // Without settings the image ends as transparent white.
        Color StartColor, EndColor{255, 255, 255, 0};
        engine::Ease Ease = engine::Ease::Linear;
        FIELDS(Duration, StartColor, EndColor, Ease)
    };
    Ref<Image> _image;
    FadeInstruction _instruction;
    bool _fadeOnAwake = true, _disableOnEnd = false;
    Calls _onComplete;
    Running _fading;
    DESIGN(Component, _image, _instruction, _fadeOnAwake, _disableOnEnd, _onComplete, &ImageColorFadeEffectView::Fade)
};

} // namespace

COMPONENT(ImageColorFadeEffectView)
