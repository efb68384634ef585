/*
 * Holds the small movements of the interface: bumps, punches, paths, fades and rotations.
 * BumpAnimator sends a beat as an event, and the two bump views answer it by starting the
 * LeanAnimations they refer to. Sender and receivers know only the event, so one beat can move
 * many objects. Most of the others work alone on their own object or image.
 */
#include "Domains/Data/Core/BaseConditionView.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "Domains/Data/Widgets/MoveAlongPath.h"
#include "Domains/Data/Widgets/PunchPositionAnimation.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Image.h"

void LeanAnimations::Start() {
    if (_autoPlay) Scale();
}
void LeanAnimations::Scale(std::function<void()> onComplete) {
    // Without this, a new run could begin at a half-bumped size and two runs could overlap.
    StopAnimation();
    _running = Play(Motion(_motion, this).Repeat(_times).Real().OnDone(std::move(onComplete)));
}
void LeanAnimations::StopAnimation() {
    _running.Stop();
    // Comes after the stop, as a running motion would change the scale again.
    GetObject().SetScale(_rest);
}

void PunchPositionAnimation::Punch() {
    // Ends the punch in progress, so that two never move the object together.
    _running.Stop();
    _running = Play(PunchPosition(this, _punchValues, _duration, _vibration, _elasticity).Ease(_ease).Real());
}

Running MoveAlongPath::Animate(Ref<Object> toAnimate, std::vector<Vec2> points, float speed, Ease easeType,
                               std::optional<Scatter> scatter, bool reversePath) {
    // Returns an empty Running and leaves the object alone.
    if (points.size() < 2) return {};
    // Removed before the order is reversed, so it is the given first point that is missing in both
    // directions. For 0, 1, 2, 4 the backward path is 4, 2, 1.
    points.erase(points.begin());
    if (reversePath) std::ranges::reverse(points);
    Random random;
    // Each point gets its own random shift, except one at the object's present position, which
    // must not make the object jump.
    for (auto& point : points)
        if (scatter && !(point == toAnimate->WorldPosition()))
            point = point + Vec2{random.Range(scatter->Least.X, scatter->Most.X),
                                 random.Range(scatter->Least.Y, scatter->Most.Y)};
    // The sum of the scattered segments. Divided by the speed it gives the seconds: a length of 3
    // at speed 3 takes one.
    float length = 0;
    for (size_t i = 1; i < points.size(); i++) length += Length(points[i] - points[i - 1]);
    // Set in world space, before the points become local to the parent.
    toAnimate->SetWorldPosition(points.front());
    for (auto& point : points) point = toAnimate->Parent()->ToLocal(point);
    return toAnimate->Play(MoveAlong(toAnimate, points, length / speed, true).Ease(easeType));
}

namespace {

// Gives the beat to everything that bumps from time to time.
class BumpAnimator : public Component {
    void Start() override {
        // Waits before each beat, also before the first: with 3 seconds the beats come at 3, 6, 9
        // and so on, without end.
        Play(Tween().Wait(_timeToBump).Call([this] { Bump(); }).Repeat(-1).Real());
    }
    void Bump() { UiEventsObserver::FireEvent(UIEvents::UiBump); }
    float _timeToBump = 3; // seconds
    DESIGN(Component, _timeToBump, &BumpAnimator::Bump)
};

// Bumps on the beat, unless a condition on the same object forbids it.
class UiAnimatedBumpView : public Component {
    // Registered once at the start, unlike SimpleUiBumper, which listens only while it is enabled.
    void Start() override { UiEventsObserver::AddListener<UIEvents::UiBump>(this, &UiAnimatedBumpView::Bump); }
    void Bump() {
        if (IsOnByCondition()) _leanAnimations->Scale();
    }
    bool IsOnByCondition() const {
        // Looked up on every beat, so the condition's present answer counts. Without a condition
        // the object bumps.
        auto condition = GetObject().Get<BaseConditionView>();
        return !condition || condition->Evaluate();
    }
    Ref<LeanAnimations> _leanAnimations;
    DESIGN(Component, _leanAnimations)
};

// Bumps on the beat while it is shown.
class SimpleUiBumper : public Component {
    void Enabled() override { UiEventsObserver::AddListener<UIEvents::UiBump>(this, &SimpleUiBumper::Bump); }
    // Must name the same event, object and method as Enabled(), or the hidden object would keep
    // bumping.
    void Disabled() override { UiEventsObserver::RemoveListener(UIEvents::UiBump, this, &SimpleUiBumper::Bump); }
    void Bump() { _leanScale->Scale(); }
    Ref<LeanAnimations> _leanScale;
    DESIGN(Component, _leanScale)
};

class ImageColorFadeEffectView : public Component {
    void Created() override {
        if (_fadeOnAwake) Fade();
    }
    void Fade() {
        // Further calls are ignored until the running fade has ended. After that, a new one starts
        // again from StartColor.
        if (_fading.Active()) return;
        _image->SetTint(_instruction.StartColor);
        auto fade = ColorTo(_image, _instruction.EndColor, _instruction.Duration).Ease(_instruction.Ease);
        _fading = Play(std::move(fade).OnDone([this] {
            // Called before the object is hidden, so listeners still find it active.
            _onComplete();
            if (_disableOnEnd) SetActive(false);
        }));
    }
    struct FadeInstruction {
        float Duration = 1; // seconds
        Color StartColor, EndColor{255, 255, 255, 0};
        // The namespace is needed because the field has the same name as its type.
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

class RotateOverTime : public Component {
    void Update(float seconds) override {
        // The step depends on the time passed, so the speed is the same at any frame rate. The
        // remainder keeps the angle small: 350 + 45 * 0.5 = 372.5 becomes 12.5.
        GetObject().SetRotation(std::fmod(GetObject().Rotation() + _degreesPerSecond * seconds, 360.f));
    }
    float _degreesPerSecond = 45;
    DESIGN(Component, _degreesPerSecond)
};

// Tilts its object and everything in it, like a note that is pinned on a little crookedly.
class SimpleRectShearing : public Component {
    void Created() override { ApplyShear(); }
    // Sets the angle instead of adding to it, so repeated calls do not tilt the object further.
    void ApplyShear() { GetObject().SetRotation(_shearAngle); }
    float _shearAngle = 30; // degrees
    DESIGN(Component, _shearAngle, &SimpleRectShearing::ApplyShear)
};

} // namespace

COMPONENT(LeanAnimations)
COMPONENT(PunchPositionAnimation)
COMPONENT(BumpAnimator)
COMPONENT(UiAnimatedBumpView)
COMPONENT(SimpleUiBumper)
COMPONENT(ImageColorFadeEffectView)
COMPONENT(RotateOverTime)
COMPONENT(SimpleRectShearing)
