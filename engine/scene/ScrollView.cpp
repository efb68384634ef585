#include "engine/scene/ScrollView.h"

namespace engine {

static constexpr float glide = 0.135f;    // how much of the speed is left after a second
static constexpr float springBack = 12;   // a second
static constexpr float resistance = 0.4f; // how much of the finger's way the content follows beyond its end

// A finger can aim at a list that moves by less than this part of its height in a second, or has less than that to go.
static constexpr float aimable = 0.1f;

void ScrollView::Created() { GetObject().SetClip(true, GetObject().ClipRadius()); }

float ScrollView::Room() const {
    if (!_content) return 0;
    Rect view = GetObject().Area(), content = _content->AreaInParent();
    float room = std::max(0.f, _horizontal ? content.W - view.W : content.H - view.H);
    return _step > 0 && !_stopsAtEnd ? std::ceil(room / _step) * _step : room;
}
float ScrollView::Offset() const {
    Rect view = GetObject().Area(), content = _content->AreaInParent();
    return _horizontal ? view.X - content.X : content.Y + content.H - view.Y - view.H;
}
float ScrollView::Beyond() const {
    float offset = Offset();
    return offset - std::clamp(offset, 0.f, Room());
}

void ScrollView::Move(float way) {
    if (way == 0) return;
    _content->SetPosition(_content->Position() + (_horizontal ? Vec2{-way, 0} : Vec2{0, way}));
    Scrolled();
}

void ScrollView::Stop() {
    _speed = 0;
    _rest.reset();
    _going.Stop();
}

float ScrollView::Part() const { return Room() > 0 ? Offset() / Room() : 0; }
void ScrollView::SetPart(float part) {
    if (!_content) return;
    Stop();
    Move(part * Room() - Offset());
    _last = Offset();
}

void ScrollView::GoToPart(float part, float seconds, Ease ease) {
    if (seconds <= 0) return SetPart(part);
    Stop();
    float from = Offset(), to = part * Room();
    _going = Play(Animate(from, to, seconds, [this](float offset) { Move(offset - Offset()); }).Ease(ease).Real());
}

bool ScrollView::TakesDrag(Vec2 direction) const {
    return _horizontal == std::abs(direction.X) > std::abs(direction.Y);
}

void ScrollView::Pressed(const Touch&) {
    _held = true;
    Stop();
    if (_content) _last = Offset();
}
void ScrollView::Dragged(const Touch& touch) {
    if (!_content) return;
    float way = Along(touch.Moved) / GetObject().Matrix().Scale();
    Move(way * (Beyond() * way > 0 ? resistance : 1));
}
void ScrollView::Released(const Touch&) { _held = false; }
// A list that is already on its way to the nearest step goes on. Otherwise, impatient taps would keep it from arriving.
bool ScrollView::StopForPress() {
    if (!_moves || !_rest || RestNear(Offset()) != *_rest) Stop();
    return std::exchange(_moves, false);
}

void ScrollView::Update(float seconds) {
    if (!_content || seconds <= 0) return;
    if (_held) _speed = Mix(_speed, (Offset() - _last) / seconds, 0.5f);
    else if (_going.Active()) _speed = 0;
    else if (_step > 0) Settle(seconds);
    else Glide(seconds);
    float little = aimable * GetObject().Size().Y; // for rows, too: some are wider than the screen
    bool isArriving = _rest && std::abs(Offset() - *_rest) < little;
    _moves = !isArriving && std::abs(Offset() - _last) > little * seconds;
    _last = Offset();
    if (_fade > 0) ShowFade();
}

void ScrollView::Glide(float seconds) {
    if (float beyond = Beyond(); std::abs(beyond) > 0.01f) {
        _speed = 0;
        Move(-beyond * std::min(1.f, springBack * seconds));
    } else if (std::abs(_speed) > 0.005f * GetObject().Size().Y) {
        Move(_speed * seconds);
        _speed *= std::pow(glide, seconds);
    }
}

float ScrollView::RestNear(float offset) const {
    float end = Room(), step = std::clamp(std::round(offset / _step) * _step, 0.f, end);
    return _stopsAtEnd && std::abs(end - offset) < std::abs(step - offset) ? end : step;
}

// Pulls the content to the step nearest to where its speed would have taken it. The spring never swings back.
void ScrollView::Settle(float seconds) {
    constexpr float swing = 0.4f, pull = 5; // seconds; a second
    float offset = Offset();
    if (!_rest) _rest = RestNear(offset + _speed * swing);
    float behind = offset - std::min(*_rest, Room()); // there may be less content by now
    if (std::abs(behind) < 0.05f && std::abs(_speed) < 1) {
        _speed = 0;
        return Move(-behind);
    }
    float most = pull * std::abs(behind);
    if (Beyond() * _speed > 0) _speed = 0;                             // never further out than the finger took it
    if (behind * _speed < 0) _speed = std::clamp(_speed, -most, most); // never past its place of rest
    float turn = (_speed + pull * behind) * seconds, left = std::exp(-pull * seconds);
    Move((behind + turn) * left - behind);
    _speed = (_speed - pull * turn) * left;
}

// At rest, only shadows cross the edges. A narrow fade is enough for them, and it's drawn faster.
void ScrollView::ShowFade() {
    float cut = _step > 0 ? std::abs(std::remainder(Offset(), _step)) : _fade;
    GetObject().SetClip(true, GetObject().ClipRadius(), std::min(_fade, _fade / 6 + 2 * cut));
}

COMPONENT(ScrollView)

} // namespace engine
