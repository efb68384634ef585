#pragma once
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// A picture with a text beside it.
class IconLabelView : public Component {
public:
    void SetLabel(const std::string& label);
    void SetIcon(const Sprite* sprite) { _icon->SetPicture(sprite); }
    void ShowHideIcon(bool show) { _icon->SetActive(show); }
    void ShowHideLabel(bool show);
    DESIGN(Component, _labels, _icon)

private:
    std::vector<Ref<Label>> _labels;
    Ref<Image> _icon;
};
