#include "Domains/Data/Widgets/UIPanel.h"
#include "engine/scene/Motions.h"

static constexpr float ContentStep = 0.06f; // seconds

void UIPanel::Init(float openTime, float closeTime) {
    _openTime = openTime;
    _closeTime = closeTime;
}

void UIPanel::ResetValues() {
    for (auto& piece : std::exchange(_following, {})) piece.Finish();
    StopTweens();
    GetObject().SetPosition(_place);
    GetObject().SetScale(1);
    GetObject().SetAlpha(1);
}

Vec2 UIPanel::Away(UiPanelAnimationType way) const {
    auto parent = GetObject().Parent();
    Vec2 far = parent ? parent->Size() : GetObject().Size();
    switch (way) {
    case UiPanelAnimationType::FromTheLeft: return _place + Vec2{-far.X, 0};
    case UiPanelAnimationType::FromTheRight: return _place + Vec2{far.X, 0};
    case UiPanelAnimationType::FromTheTop: return _place + Vec2{0, far.Y};
    case UiPanelAnimationType::FromTheBottom: return _place + Vec2{0, -far.Y};
    default: return _place;
    }
}

Tween UIPanel::Slide(Vec2 to, float seconds, Ease ease, const Keys& curve) {
    Tween slide = MoveTo(this, to, seconds).Ease(ease);
    if (curve.Values.empty()) return slide;
    return std::move(slide).Curve([=](float k) { return curve.At(k * curve.Values.back().first, Ease::InOutSine); });
}

void UIPanel::Open() {
    _leaving.Stop();
    if (std::exchange(_closed, false)) ComeIn();
    else ComeBack();
    SetActive(true);
}

void UIPanel::ComeIn() {
    ResetValues();
    GetObject().SetPosition(Away(_openingType));
    if (_openingType == UiPanelAnimationType::Scale) Play(Motion("panelOpens", this, 0, _openTime).Real());
    else Play(Slide(_place, _openTime, _openEase, _openCurve).Real());
    if (_openingType == UiPanelAnimationType::Fade) {
        GetObject().SetAlpha(0);
        Play(FadeTo(this, 1, _openTime).Ease(_openEase).Real());
    }
    for (size_t i = 0; i < _content.size(); ++i)
        _following.push_back(Play(Motion("contentFollows", _content[i], ContentStep * float(i + 1)).Real()));
}

void UIPanel::ComeBack() { // moves in again from where it is now
    Play(MoveTo(this, _place, _openTime).Ease(Ease::OutSine).Real());
    Play(ScaleTo(this, 1, _openTime).Ease(Ease::OutSine).Real());
    Play(FadeTo(this, 1, _openTime).Ease(Ease::OutSine).Real());
}

void UIPanel::Close() {
    _leaving.Stop();
    if (_closingType == UiPanelAnimationType::Scale) Play(Motion("panelCloses", this, 0, _closeTime).Real());
    else Play(Slide(Away(_closingType), _closeTime, _closeEase, _closeCurve).Real());
    if (_closingType == UiPanelAnimationType::Fade) Play(FadeTo(this, 0, _closeTime).Ease(_closeEase).Real());
    _leaving = After(RealSeconds(_closeTime), [this] {
        _closed = true;
        SetActive(false);
    });
}

COMPONENT(UIPanel)
