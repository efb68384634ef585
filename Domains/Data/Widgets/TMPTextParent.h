#pragma once
#include "engine/scene/Widgets/Label.h"

// Several labels that are drawn above each other and change together. Not needed for a label's own outline and shadow.
class TMPTextParent : public Component {
public:
    const std::string& Text() const { return Bottom()->Text(); }
    void SetText(const std::string& text);
    void SetBottomText(const std::string& text) { Bottom()->SetText(text); }
    void SetTopText(const std::string& text) { Top()->SetText(text); }
    void SetTopTextColor(Color color) { Top()->SetTint(color); }
    void SetBottomTextColor(Color color);
    // Shows one letter after the other, each with a little jump.
    void PlayLetterByLetterPunchScale(float charDuration, float charDelay, std::function<void()> onComplete = {});
    const std::vector<Ref<Label>>& Texts() const { return _texts; }

    void Created() override;
    DESIGN(Component, _texts, &TMPTextParent::SetText)

private:
    Ref<Label> Bottom() const { return _texts.front(); }
    Ref<Label> Top() const { return _texts.back(); }
    std::vector<Ref<Label>> _texts; // back to front; empty: the label on the same object
};
