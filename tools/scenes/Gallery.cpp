// Stands in for the features that lead some of the gallery's widgets: a dialogue, a purse, a shop, a lesson.
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/CanvasSettingsUI.h"
#include "Domains/Data/Widgets/IconLabelView.h"
#include "Domains/Data/Widgets/Interactable.h"
#include "Domains/Data/Widgets/LongTapButton.h"
#include "Domains/Data/Widgets/StepByStepController.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Data/Widgets/TypeWriter.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {

// Leads a short talk, and begins again a while after its end.
class GalleryTalk : public Component {
    void Start() override {
        Listen(_steps->OnStepChanged, [this](int step) { _says->StartAnimatingText(Lines[step]); });
        Listen(_steps->OnDialogComplete, [this] {
            _says->StartAnimatingText("See you at the gala!");
            After(GameSeconds(3), [this] { Begin(); });
        });
        Begin();
    }
    void Begin() {
        _steps->InitializeWithSteps(std::size(Lines));
        _steps->FirstStep();
    }
    static constexpr const char* Lines[] = {"Is that the new gown? Turn round, let me see!",
                                            "The tulle is lovely. It only wants a little gold.",
                                            "And shoes! Nobody dances in slippers."};
    Ref<StepByStepController> _steps;
    Ref<TypeWriter> _says;
    DESIGN(Component, _steps, _says)
};
COMPONENT(GalleryTalk)

class GalleryControls : public Component {
    void Start() override {
        Listen(_wish->OnLongTap, [this] {
            UiEventsObserver::FireEvent<UIEvents::UiShowGraphicHint>(
                UiVisualHintEventData{"star-100", _wish->GetObject().WorldPosition()});
        });
        Listen(_nextPurse->Clicked, &GalleryControls::ShowNextPurse);
        Listen(_shopOpen->Switched, [this](bool on) {
            _shop->ToggleInteractibility(on);
            _counter->SetInteractable(on);
        });
        Listen(_point->Clicked, [this] {
            _pointed = !_pointed;
            if (_pointed) _scarf->Highlight(1, "Default");
            else _scarf->StopHighlight();
        });
        _point->Click();
    }
    void ShowNextPurse() {
        static constexpr std::pair<const char*, const char*> purses[] = {
            {"coin-100", "12,450"}, {"gem-100", "385"}, {"star-100", "40"}};
        auto& [picture, amount] = purses[++_purseShown % std::size(purses)];
        _purse->SetIcon(FindPicture(picture));
        _purse->SetLabel(amount);
    }
    int _purseShown = 0;
    bool _pointed = false;
    Ref<LongTapButton> _wish;
    Ref<IconLabelView> _purse;
    Ref<Button> _nextPurse, _point;
    Ref<Toggle> _shopOpen;
    Ref<Interactable> _shop;
    Ref<Interactibility> _counter;
    Ref<CanvasSettingsUI> _scarf;
    DESIGN(Component, _wish, _purse, _nextPurse, _point, _shopOpen, _shop, _counter, _scarf)
};
COMPONENT(GalleryControls)

// Writes its text anew with each tap.
class GalleryLetters : public Component {
    void Start() override {
        Listen(_button->Clicked, [this] { _text->PlayLetterByLetterPunchScale(0.3f, 0.08f); });
        _button->Click();
    }
    Ref<Button> _button;
    Ref<TMPTextParent> _text;
    DESIGN(Component, _button, _text)
};
COMPONENT(GalleryLetters)

} // namespace
