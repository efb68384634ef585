// Buttons that move or sound when they are tapped, and calls for the events of a clip.
#include "Domains/Data/Sound/IClickSound.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Button.h"
#include "engine/scene/Motions.h"

namespace {

class BaseAnimatedButton : public Component {
public:
    void Created() override { Listen(_button->Clicked, &BaseAnimatedButton::OnClick); }
    DESIGN(Component, _button)

protected:
    virtual void OnClick() = 0;
    Ref<Button> _button;
};

class AnimatedButton : public BaseAnimatedButton {
public:
    explicit AnimatedButton(std::string motion = "buttonPunch") : _motion(std::move(motion)) {}
    DESIGN(BaseAnimatedButton, _motion)

private:
    void OnClick() override { Play(Motion(_motion, this).Real()); }
    std::string _motion;
};

class SpringAnimatedButton : public AnimatedButton {
public:
    SpringAnimatedButton() : AnimatedButton("buttonSprings") {}
};

class SoundButton : public BaseAnimatedButton, public IClickSound {
    void OnClick() override { SfxManager::PlayClip(_clip); }
    std::string _clip = "tap";
    DESIGN(BaseAnimatedButton, _clip)
};

class AnimationCallback : public Component {
    void CallbackOne() { _callbackOne(); }
    void CallbackTwo() { _callbackTwo(); }
    Calls _callbackOne, _callbackTwo;
    DESIGN(Component, _callbackOne, _callbackTwo, &AnimationCallback::CallbackOne, &AnimationCallback::CallbackTwo)
};

class AnimationEvent : public Component {
    void Callback() { _callback(); }
    Calls _callback;
    DESIGN(Component, _callback, &AnimationEvent::Callback)
};

COMPONENT(AnimatedButton)
COMPONENT(SpringAnimatedButton)
COMPONENT(SoundButton)
COMPONENT(AnimationCallback)
COMPONENT(AnimationEvent)

} // namespace
