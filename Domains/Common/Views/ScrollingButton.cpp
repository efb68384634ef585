#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "engine/scene/Button.h"
#include "engine/scene/ScrollView.h"

namespace {

// An arrow beside a list that doesn't fit. It points to the end that is out of sight, and a tap scrolls there.
class ScrollingButton : public Component {
    void Created() override {
        Listen(_button->Clicked, &ScrollingButton::OnClick);
        Listen(_scrollRect->Scrolled, &ScrollingButton::ToggleButton);
        Listen(_popupManager->OnToggleAnyPopupUi, &ScrollingButton::ToggledPanel);
        Listen(ITaskController::OnFinishedTask, &ScrollingButton::ToggleButton);
    }
    void Start() override { ToggleButton(); }
    void ToggledPanel() {
        _scrolling.Stop();
        _scrollRect->SetPart(0);
        ToggleButton();
    }
    void ToggleButton() {
        _button->SetActive(_scrollRect->CanScroll());
        _button->GetObject().SetScale(Vec2{IsAtEnd() ? -1.f : 1.f, 1});
    }
    void OnClick() {
        float to = IsAtEnd() ? 0 : 1;
        auto scroll = Animate(_scrollRect->Part(), to, _seconds, [this](float part) { _scrollRect->SetPart(part); });
        _scrolling = Play(std::move(scroll).Ease(Ease::OutSine));
    }
    bool IsAtEnd() const { return _scrollRect->Part() > 0.99f; }

    Ref<ScrollView> _scrollRect;
    Ref<Button> _button; // its picture points to the right
    float _seconds = 0.5f;
    DESIGN(Component, _scrollRect, _button, _seconds, &ScrollingButton::ToggleButton)

    Running _scrolling;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(ScrollingButton)

} // namespace
