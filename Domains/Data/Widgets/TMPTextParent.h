#pragma once
#include "engine/scene/Widgets/Label.h"

// Texts that lie over each other and change together. A label's own outline and shadow need none of this.
class TMPTextParent : public Component {
public:
    const std::string& Text() const { return Bottom()->Text(); }
    void SetText(const std::string& text);
    void SetBottomText(const std::string& text) { Bottom()->SetText(text); }
    void SetTopText(const std::string& text) { Top()->SetText(text); }
    void SetTopTextColor(Color color) { Top()->SetTint(color); }
    void SetBottomTextColor(Color color);
    // One letter after the other, each with a little jump; all are hidden before.
    void PlayLetterByLetterPunchScale(float charDuration, float charDelay, std::function<void()> onComplete = {});
    const std::vector<Ref<Label>>& Texts() const { return _texts; }

    void Created() override;
    DESIGN(Component, _texts, &TMPTextParent::SetText)

private:
    Ref<Label> Bottom() const { return _texts.front(); }
    Ref<Label> Top() const { return _texts.back(); }
    std::vector<Ref<Label>> _texts; // back to front; none: the one on its own object
};
