#pragma once
#include "Domains/Data/Common/UiPanelAnimationType.h"
#include "engine/scene/Fields.h"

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

    void Created() override;
    DESIGN(Component, _openingType, _closingType, _openEase, _closeEase, _openTime, _closeTime, _openSound, _closeSound,
           _content, &UIPanel::Open, &UIPanel::Close)

private:
    void Move(UiPanelAnimationType way, bool in);
    Vec2 Away(UiPanelAnimationType way) const;
    void BringContent();

    UiPanelAnimationType _openingType = UiPanelAnimationType::FromTheBottom;
    UiPanelAnimationType _closingType = UiPanelAnimationType::FromTheBottom;
    Ease _openEase = Ease::InSine, _closeEase = Ease::OutSine;
    float _openTime = 0.5f, _closeTime = 0.25f;
    std::string _openSound, _closeSound; // played by whoever opens the panel
    std::vector<Ref<Object>> _content;

    std::vector<Vec2> _contentPlaces;
    Vec2 _place;
    bool _closed = true;
    Running _leaving;
};
