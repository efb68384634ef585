#include "Domains/Data/Story/IStorylineDataProvider.h"
#include "Domains/Data/Widgets/LeanAnimations.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Story/Views/BaseStorylineController.h"

namespace {

// One message in a chat.
class SceneChatElement : public Component {
public:
    void Setup(const StoryDialogueConfig& line, const std::string& charName) {
        _dialogText->SetText(line.DialogueText);
        _nameTag->SetText(charName);
        _person->Speak(line);
        _leanAnimation->Scale();
    }
    DESIGN(Component, _dialogText, _nameTag, _person, _leanAnimation)

private:
    Ref<Label> _dialogText;
    Ref<TMPTextParent> _nameTag;
    Ref<StoryPerson> _person;
    Ref<LeanAnimations> _leanAnimation;
};
COMPONENT(SceneChatElement)

// The messages of a chat. They move up when there is no room for a new one.
class SceneChatViewController : public Component {
public:
    void Created() override { _anchoredY = _contentRect->Position().Y; }
    void Clear() {
        _scrolling.Stop();
        DestroyChildren(_contentRect);
        _contentRect->SetPosition({_contentRect->Position().X, _anchoredY});
    }
    void ShowChatElement(const StoryDialogueConfig& line) {
        auto& side = line.CharacterId == OwnCharacter ? _left : _right;
        auto said = Instantiate<SceneChatElement>(side, _contentRect);
        said->Setup(line, _storylineDataProvider->GetCharacterName(line.CharacterId));
        Layout::RebuildAll(); // the column has to include the new message
        AutoScrollContent();
    }
    DESIGN(Component, _left, _right, _contentRect, _maxContentHeight, _contentScrollSpeedFactor, _dialogScrollEase)

private:
    static constexpr int32_t OwnCharacter = 1; // Josie, whose messages are on the player's side

    void AutoScrollContent() {
        float excess = _contentRect->Size().Y - _maxContentHeight, now = _contentRect->Position().Y;
        if (excess <= 0) return;
        float seconds = std::max(0.f, excess - std::abs(now - _anchoredY)) / _contentScrollSpeedFactor;
        _scrolling = Play(MoveToY(_contentRect, _anchoredY + excess, seconds).Ease(_dialogScrollEase));
        for (auto* said : _contentRect->Children()) {
            Rect area = said->AreaInParent(), column = _contentRect->Area();
            bool gone = column.Y + column.H - area.Y - area.H < excess - 1;
            if (gone && said->Alpha() == 1) Play(FadeTo(said, 0, seconds / 2));
        }
    }

    std::string _left, _right; // templates
    Ref<Object> _contentRect;
    float _maxContentHeight = 1800, _contentScrollSpeedFactor = 400; // units; units a second
    Ease _dialogScrollEase = Ease::OutCirc;
    float _anchoredY = 0;
    Running _scrolling;
    Inject<IStorylineDataProvider> _storylineDataProvider;
};
COMPONENT(SceneChatViewController)

// A story as a chat. Each line stays, and the next one appears below it.
class CutSceneChatController : public BaseStorylineController {
    void Show(const StoryDialogueConfig& line) override { _storyController->ShowChatElement(line); }
    void Clear() override { _storyController->Clear(); }
    Ref<SceneChatViewController> _storyController;
    DESIGN(BaseStorylineController, _storyController)
};
COMPONENT(CutSceneChatController)

} // namespace
