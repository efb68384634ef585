#include "engine/scene/Pointer.h"
#include "engine/scene/Deliberate.h"
#include "engine/scene/ScrollView.h"

namespace engine {

static constexpr float dragStarts = 0.1f; // world units. Shorter ways are only a trembling finger
static constexpr double longPress = 0.5;  // seconds
static constexpr float near = 0.25f;      // world units between two taps in the same place
static constexpr float thumb = 0.6f;      // the same for a quick thumb
static constexpr double doubleTap = 0.25; // seconds between its two taps
static constexpr double pause = 0.59;     // seconds. Time moves in frames, and 0.6 s are enough

Event<Vec2> Pointer::OnPress;

void Pointer::Call(void (Touchable::*reaction)(const Touch&)) {
    if (_target) Guarded("touch", [&] { ((*_target).*reaction)(_touch); });
}
void Pointer::Call(void (Touchable::*reaction)()) {
    if (_target) Guarded("touch", [&] { ((*_target).*reaction)(); });
}

static Ref<Touchable> Foremost(Vec2 place) {
    auto hits = Stage::Touched(place);
    return hits.empty() ? nullptr : hits.front();
}
static bool IsDeliberate(const Ref<Touchable>& touched) { return touched && touched->GetObject().Get<Deliberate>(); }

// Many players tap twice where once is enough. The second tap is meant for what the first one has hit, not for what is
// behind it. Deliberate buttons ignore it for longer, and even if the first one has hit the same button.
bool Pointer::IsSecondTap(Vec2 at) {
    if (dynamic_cast<ScrollView*>(_tapped.Get())) return false; // a tap beside a list's buttons has hit nothing
    double since = Clocks::Now(Clock::Real) - _tappedAt;
    float way = Length(at - _tappedPlace);
    auto touched = Foremost(at);
    if (IsDeliberate(touched)) return since <= pause && way <= (_tappedArea.Contains(at) ? thumb : near);
    return since <= doubleTap && way <= near && (!touched || touched != _tapped);
}

void Pointer::LockBriefly() { _lockedUntil = Clocks::Now(Clock::Real) + pause; }

// A button also takes taps beside it, but drags and the mouse wheel move what is really there.
static Ref<Touchable> MovedFrom(Vec2 place) {
    auto hits = Stage::Touched(place);
    if (hits.empty()) return {};
    auto& foremost = hits.front()->GetObject();
    bool isBeside = !foremost.Area().Contains(foremost.ToLocal(place));
    return isBeside && hits.size() > 1 ? hits[1] : hits.front();
}

void Pointer::Press(Vec2 at) {
    if (_down) Cancel();
    double now = Clocks::Now(Clock::Real);
    bool isLocked = now < _lockedUntil;
    if (isLocked) LockBriefly();
    bool isSecondTap = IsSecondTap(at);
    if (isSecondTap && !IsDeliberate(Foremost(at))) return;
    if (isSecondTap) { // a finger that goes on tapping there has to pause before it can buy
        _tappedAt = now;
        _tappedPlace = at;
    } else if (Length(at - _tappedPlace) > thumb) _tappedAt = -1; // players have gone on to something else
    _down = _justPressed = true;
    _dragging = _longPressed = false;
    _since = now;
    _touch = {at, at, {}};
    OnPress(at);
    _target = Foremost(at);
    _pressed = MovedFrom(at);
    if (!_target) return;
    for (Ref<Object> o = &_target->GetObject(); o; o = o->Parent())
        if (auto list = o->Get<Touchable>(); list && list->StopForPress()) _stoppedAt = now;
    isLocked |= isSecondTap || now - _stoppedAt <= doubleTap; // some players tap twice to stop a list
    if ((isLocked && IsDeliberate(_target)) || !Stage::Answers(_target->GetObject())) _target = nullptr;
    Call(&Touchable::Pressed);
}

void Pointer::Move(Vec2 to) {
    _touch.Moved = to - _touch.Position;
    _touch.Position = to;
    if (!_down || !_pressed) return;
    if (!_dragging && Length(to - _touch.Start) < dragStarts) return;
    if (!std::exchange(_dragging, true)) Drag();
    Call(&Touchable::Dragged);
}

// Returns the first object from there upwards that wants this movement. So a list also scrolls by its greyed-out
// buttons.
static Ref<Touchable> TakerOf(Vec2 movement, const Touchable& from) {
    for (Ref<Object> o = &from.GetObject(); o; o = o->Parent())
        if (auto taker = o->Get<Touchable>(); taker && taker->TakesDrag(movement) && Stage::Answers(*o)) return taker;
    return {};
}

void Pointer::Drag() {
    _touch.Moved = _touch.Position - _touch.Start;
    if (auto taker = TakerOf(_touch.Moved, *_pressed)) TakeOver(taker);
}

void Pointer::TakeOver(Ref<Touchable> by) {
    if (by == _target) return;
    Call(&Touchable::Cancelled);
    _target = by;
    Call(&Touchable::Pressed);
}

void Pointer::Release() {
    if (!_down) return;
    _down = false;
    _justReleased = true;
    Call(&Touchable::Released);
    auto target = std::exchange(_target, nullptr);
    if (!target || _longPressed || !Stage::Answers(target->GetObject())) return;
    if (_dragging && target->TakesDrag(_touch.Position - _touch.Start)) return;
    auto hits = Stage::Touched(_touch.Position);
    if (std::ranges::find(hits, target) == hits.end()) return; // the finger has left it
    _tapped = target;
    _tappedPlace = _touch.Position;
    _tappedArea = target->GetObject().WorldArea();
    _tappedAt = Clocks::Now(Clock::Real);
    Guarded("touch", [&] { target->Tapped(); });
}

void Pointer::Cancel() {
    if (!_down) return;
    _down = false;
    _justReleased = true;
    Call(&Touchable::Cancelled);
    _target = nullptr;
}

void Pointer::Wheel(Vec2 way) {
    auto below = _down ? nullptr : MovedFrom(_touch.Position);
    auto taker = below ? TakerOf(way, *below) : nullptr;
    if (!taker) return;
    Touch drag{_touch.Position, _touch.Position + way, way};
    Guarded("touch", [&] {
        taker->Pressed(drag);
        taker->Dragged(drag);
        taker->Released(drag);
    });
}

void Pointer::Tap(Vec2 at) {
    Press(at);
    Release();
}

bool Pointer::Tap(Ref<Object> object) {
    if (!object) return false;
    Vec2 middle = object->WorldArea().Centre();
    auto hits = Stage::Touched(middle);
    if (hits.empty() || &hits.front()->GetObject() != object.Get()) return false;
    Tap(middle);
    return true;
}

bool Pointer::OverInterface() { return !Stage::Touched(_touch.Position).empty(); }

void Pointer::Hold() {
    if (!_down || !_target || _dragging || _longPressed) return;
    if (Clocks::Now(Clock::Real) - _since < longPress) return;
    _longPressed = _target->TakesLongPress();
    if (_longPressed) Call(&Touchable::LongPressed);
}

void Pointer::EndFrame() { _justPressed = _justReleased = false; }

} // namespace engine
