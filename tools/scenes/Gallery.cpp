// Takes the place of the features that control some of the gallery's widgets: a dialogue, a purse, a shop, a lesson.
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/CanvasSettingsUI.h"
#include "Domains/Data/Widgets/CountBadge.h"
#include "Domains/Data/Widgets/IconLabelView.h"
#include "Domains/Data/Widgets/Interactable.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/LongTapButton.h"
#include "Domains/Data/Widgets/StepByStepController.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "Domains/Data/Widgets/TypeWriter.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {

// Plays a short talk, which begins again some time after its end.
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
            _shop->ToggleInteractability(on);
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
    Ref<Interactability> _counter;
    Ref<CanvasSettingsUI> _scarf;
    DESIGN(Component, _wish, _purse, _nextPurse, _point, _shopOpen, _shop, _counter, _scarf)
};
COMPONENT(GalleryControls)

// Fills the shared parts as a popup would.
class GalleryParts : public Component {
    void Start() override {
        Fill("coins", {SpecialItemIds::CoinsItemID, 250, true});
        Fill("gems", {SpecialItemIds::GemsItemID, 12500, true});
        Fill("hat", {78, 2});
        Fill("best", {142, 1});
        Fill("single", {6, 1});
        for (int i = 0; i < 3; ++i) {
            auto choice = GetObject().Find<SelectableItemDisplayWithInfoUI>("choice" + std::to_string(i + 1));
            choice->Setup({126 + i, i + 1}, true, nullptr, {}, [this] { LockOthers(); });
            _choices.push_back(choice);
        }
        auto timer = std::make_shared<Timer>("gallery", 93600.f, TimerOperationType::TimeBased, true);
        for (auto& text : GetObject().All<TimerText>()) text->Follow(timer);
        auto badge = GetObject().Find<CountBadge>("badge");
        badge->SetCount(3);
        Listen(GetObject().Find<Button>("wardrobe")->Clicked,
               [badge, count = 3]() mutable { badge->SetCount(++count % 6); });
    }
    void Fill(const char* cell, const ItemRewardData& reward) {
        GetObject().Find<ItemDisplayWithInfoUI>(cell)->Setup(reward, !reward.AsCurrency, nullptr, {});
    }
    void LockOthers() { // lets players choose at most two
        bool full = std::ranges::count_if(_choices, [](auto& choice) { return choice->IsSelected(); }) == 2;
        for (auto& choice : _choices)
            if (full && !choice->IsSelected()) choice->LockSelection();
            else choice->UnlockSelection();
    }
    std::vector<Ref<SelectableItemDisplayWithInfoUI>> _choices;
};
COMPONENT(GalleryParts)

// Shows its text again after each tap.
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
