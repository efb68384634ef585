#pragma once
#include "Domains/Data/Common/UiPanelAnimationType.h"
#include "engine/scene/Animator.h"

// A panel that moves in and out. It can be opened again before it has left. The objects in `content` follow the panel
// one by one.
class UIPanel : public Component {
public:
    void Init(float openTime, float closeTime); // seconds
    void Open();
    void Close();
    void ResetValues(); // places it at once as in the template
    const std::string& OpenClip() const { return _openSound; }
    const std::string& CloseClip() const { return _closeSound; }

    void Created() override { _place = GetObject().Position(); }
    DESIGN(Component, _openingType, _closingType, _openEase, _closeEase, _openCurve, _closeCurve, _openTime, _closeTime,
           _openSound, _closeSound, _content, &UIPanel::Open, &UIPanel::Close)

private:
    void ComeIn();
    void ComeBack();
    Tween Slide(Vec2 to, float seconds, Ease ease, const Keys& curve);
    Vec2 Away(UiPanelAnimationType way) const;

    UiPanelAnimationType _openingType = UiPanelAnimationType::FromTheBottom;
    UiPanelAnimationType _closingType = UiPanelAnimationType::FromTheBottom;
    Ease _openEase = Ease::OutSine, _closeEase = Ease::InSine;
    Keys _openCurve, _closeCurve; // second:part of the way, instead of the ease
    float _openTime = 0.5f, _closeTime = 0.25f;
    std::string _openSound, _closeSound; // the popup plays them
    std::vector<Ref<Object>> _content;

    Vec2 _place;
    bool _closed = true;
    Running _leaving;
    std::vector<Running> _following;
};
