#pragma once
#include "engine/core/Tween.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Touchable.h"

namespace engine {

// Shows a part of its content, a larger child object. The player moves the content with a finger. It glides on, and
// springs back at its ends.
class ScrollView : public Touchable {
public:
    Event<> Scrolled;

    // 0: the left or upper end, 1: the other end. Beyond both, the content springs back.
    float Part() const;
    void SetPart(float part);
    bool CanScroll() const { return Room() > 0; } // whether the content is longer than the part that is shown
    // Scrolls there, until the player's finger stops it.
    void GoToPart(float part, float seconds, Ease ease = Ease::OutSine);
    bool Held() const { return _held; }
    void Stop();
    Ref<Object> Content() const { return _content; }
    // The content stops only after a multiple of so many units, so that none of its parts stays cut off.
    void SetStep(float units) { _step = units; }

    void Created() override;
    void Update(float seconds) override;
    void Pressed(const Touch&) override;
    void Dragged(const Touch& touch) override;
    void Released(const Touch&) override;
    void Cancelled() override { _held = false; }
    bool TakesDrag(Vec2 direction) const override;
    bool StopForPress() override;
    DESIGN(Component, _content, _horizontal, _step, _stopsAtEnd, _fade, &ScrollView::SetPart)

private:
    float Room() const;   // how far the content can move
    float Offset() const; // how far the content has moved
    void Move(float way);
    float RestNear(float offset) const;
    float Along(Vec2 v) const { return _horizontal ? -v.X : v.Y; }
    float Beyond() const; // how far the content is past one of its ends; 0: not at all
    void Glide(float seconds);
    void Settle(float seconds);
    void ShowFade();

    Ref<Object> _content;
    bool _horizontal = false, _held = false;
    float _speed = 0;    // units a second
    float _last = 0;     // offset one frame ago
    bool _moves = false; // too fast for a finger to aim at its buttons
    float _step = 0;
    // True: there is never a gap after the last part, even if the first visible one is cut off.
    bool _stopsAtEnd = false;
    float _fade = 0;            // in units: how wide the left and right edges fade while something passes them
    std::optional<float> _rest; // the offset at which the content will stop
    Running _going;
};

} // namespace engine
