#pragma once
#include "Domains/Data/Common/UiPanelAnimationType.h"
#include "engine/scene/Animator.h"

// A panel that comes in and goes out. It may be called back before it is gone. What `content` lists follows the panel
// piece by piece.
class UIPanel : public Component {
public:
    void Init(float openTime, float closeTime); // seconds
    void Open();
    void Close();
    void ResetValues(); // at once as it stands in the template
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
    Keys _openCurve, _closeCurve; // second:part of a slide, in place of the ease
    float _openTime = 0.5f, _closeTime = 0.25f;
    std::string _openSound, _closeSound; // played by whoever opens the panel
    std::vector<Ref<Object>> _content;

    Vec2 _place;
    bool _closed = true;
    Running _leaving;
    std::vector<Running> _following;
};
