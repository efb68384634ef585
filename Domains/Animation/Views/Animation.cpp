// Buttons that move or make a sound when tapped, and components that react to the clips of an animator.
#include "Domains/Data/Sound/IClickSound.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Animator.h"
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

// Notices when the animator on the same object begins or leaves a certain clip.
class AnimatorStateView : public Component {
public:
    void Created() override {
        Listen(_animator->StateEntered, [this](const std::string& state) {
            if (state == _state) OnStateEnter();
        });
        Listen(_animator->StateLeft, [this](const std::string& state) {
            if (state == _state) OnStateExit();
        });
    }
    DESIGN(Component, _animator, _state)

protected:
    virtual void OnStateEnter() {}
    virtual void OnStateExit() {}
    Ref<Animator> _animator;

private:
    std::string _state; // the clip's name
};

class OnEnterCallback : public AnimatorStateView {
    void OnStateEnter() override { _onEnter(); }
    Calls _onEnter;
    DESIGN(AnimatorStateView, _onEnter)
};

// Names the clip in which nothing moves. During all other clips, the animator is marked as "animating".
class SetBoolAnimation : public AnimatorStateView {
    void OnStateEnter() override { _animator->SetBool("animating", false); }
    void OnStateExit() override { _animator->SetBool("animating", true); }
};

COMPONENT(AnimatedButton)
COMPONENT(SpringAnimatedButton)
COMPONENT(SoundButton)
COMPONENT(AnimationCallback)
COMPONENT(AnimationEvent)
COMPONENT(OnEnterCallback)
COMPONENT(SetBoolAnimation)

} // namespace
