#include "Domains/Data/Widgets/UIPanel.h"

static constexpr float SmallScale = 0.85f;
static constexpr float ContentStep = 0.06f, ContentTime = 0.25f; // seconds
static constexpr float ContentRise = 30;

void UIPanel::Created() {
    _place = GetObject().Position();
    for (auto& piece : _content) _contentPlaces.push_back(piece->Position());
}

void UIPanel::Init(float openTime, float closeTime) {
    _openTime = openTime;
    _closeTime = closeTime;
}

void UIPanel::ResetValues() {
    StopTweens();
    GetObject().SetPosition(_place);
    GetObject().SetScale(1);
    GetObject().SetAlpha(1);
    for (size_t i = 0; i < _content.size(); ++i) {
        _content[i]->SetPosition(_contentPlaces[i]);
        _content[i]->SetAlpha(1);
    }
}

Vec2 UIPanel::Away(UiPanelAnimationType way) const {
    auto parent = GetObject().Parent();
    Vec2 far = parent ? parent->Size() : GetObject().Size();
    switch (way) {
    case UiPanelAnimationType::FromTheLeft: return {-far.X, 0};
    case UiPanelAnimationType::FromTheRight: return {far.X, 0};
    case UiPanelAnimationType::FromTheTop: return {0, far.Y};
    case UiPanelAnimationType::FromTheBottom: return {0, -far.Y};
    default: return {};
    }
}

void UIPanel::Move(UiPanelAnimationType way, bool in) {
    bool scales = way == UiPanelAnimationType::Scale, fades = way == UiPanelAnimationType::Fade;
    Vec2 away = _place + Away(way);
    if (in && _closed) {
        GetObject().SetPosition(away);
        if (scales) GetObject().SetScale(SmallScale);
        if (fades) GetObject().SetAlpha(0);
    }
    float time = in ? _openTime : _closeTime;
    Ease ease = in ? _openEase : _closeEase;
    Play(MoveTo(this, in ? _place : away, time).Ease(ease).Real());
    Play(ScaleTo(this, in || !scales ? 1 : SmallScale, time).Ease(ease).Real());
    Play(FadeTo(this, in || !fades ? 1 : 0, time).Ease(Ease::OutSine).Real());
}

void UIPanel::Open() {
    _leaving.Stop();
    if (_closed) ResetValues();
    Move(_openingType, true);
    if (_closed) BringContent();
    _closed = false;
    SetActive(true);
}

void UIPanel::BringContent() {
    for (size_t i = 0; i < _content.size(); ++i) {
        auto piece = _content[i];
        Vec2 place = _contentPlaces[i];
        float wait = ContentStep * float(i + 1);
        piece->SetAlpha(0);
        piece->SetPosition(place - Vec2{0, ContentRise});
        Play(FadeTo(piece, 1, ContentTime).Delay(wait).Ease(Ease::OutSine).Real());
        Play(MoveTo(piece, place, ContentTime).Delay(wait).Ease(Ease::OutBack).Real());
    }
}

void UIPanel::Close() {
    _leaving.Stop();
    Move(_closingType, false);
    _leaving = After(RealSeconds(_closeTime), [this] {
        _closed = true;
        SetActive(false);
    });
}

COMPONENT(UIPanel)
