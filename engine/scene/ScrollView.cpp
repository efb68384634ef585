#include "engine/scene/ScrollView.h"

namespace engine {

static constexpr float glide = 0.135f;    // of the speed is left after a second
static constexpr float springBack = 12;   // a second
static constexpr float resistance = 0.4f; // how far the content follows beyond its end

void ScrollView::Created() { GetObject().SetClip(true, GetObject().ClipRadius()); }

float ScrollView::Room() const {
    if (!_content) return 0;
    Rect view = GetObject().Area(), content = _content->AreaInParent();
    return std::max(0.f, _horizontal ? content.W - view.W : content.H - view.H);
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

float ScrollView::Part() const { return Room() > 0 ? Offset() / Room() : 0; }
void ScrollView::SetPart(float part) {
    if (!_content) return;
    Stop();
    Move(part * Room() - Offset());
    _last = Offset();
}

bool ScrollView::TakesDrag(Vec2 direction) const {
    return _horizontal == std::abs(direction.X) > std::abs(direction.Y);
}

void ScrollView::Pressed(const Touch&) {
    _held = true;
    _speed = 0;
    if (_content) _last = Offset();
}
void ScrollView::Dragged(const Touch& touch) {
    if (!_content) return;
    float way = Along(touch.Moved) / GetObject().Matrix().Scale();
    Move(way * (Beyond() * way > 0 ? resistance : 1));
}
void ScrollView::Released(const Touch&) { _held = false; }

void ScrollView::Update(float seconds) {
    if (!_content || seconds <= 0) return;
    if (_held) {
        _speed = Mix(_speed, (Offset() - _last) / seconds, 0.5f);
    } else if (float beyond = Beyond(); std::abs(beyond) > 0.01f) {
        _speed = 0;
        Move(-beyond * std::min(1.f, springBack * seconds));
    } else if (std::abs(_speed) > 0.005f * GetObject().Size().Y) {
        Move(_speed * seconds);
        _speed *= std::pow(glide, seconds);
    }
    _last = Offset();
}

COMPONENT(ScrollView)

} // namespace engine
