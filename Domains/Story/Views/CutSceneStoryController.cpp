#include "Domains/Data/Story/IStorylineDataProvider.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Story/Views/BaseStorylineController.h"
#include "engine/scene/Motions.h"

namespace {

// A full-screen story with a place, a person and one speech box.
class CutSceneStoryController : public BaseStorylineController {
    struct BubbleLocation {
        StoryBubbleLocationType LocationType{};
        Vec2 Position;
        FIELDS(LocationType, Position)
    };
    void Show(const StoryDialogueConfig& line) override {
        _line = line;
        PlacePerson(line);
        _characterImage->Speak(line);
        _characterImage->SetLight(TintAt(line.BackgroundId));
        _dialogueBox->SetActive(!line.DialogueText.empty()); // some lines only show a person
        _textParent->SetText(line.DialogueText);
        _nameTag->SetText(_storylineDataProvider->GetCharacterName(line.CharacterId));
        auto place = std::ranges::find(_dialogueLocations, line.BubbleLocation, &BubbleLocation::LocationType);
        if (place != _dialogueLocations.end()) _dialogueBox->SetPosition(place->Position);
        bool above = line.BubbleLocation != StoryBubbleLocationType::Bottom;
        _tip->SetScale(Vec2{1, above ? -1.f : 1.f}); // towards the speaker
        _tip->SetPosition({0, above ? -_tipDistance : _tipDistance});
        _speaking.Finish();
        _speaking = Play(Motion("speechSprings", _dialogueBox));
    }
    void Clear() override {
        _line.reset();
        _dialogueBox->SetActive(false);
        _characterImage->Leave();
    }
    void Resized() override {
        if (_line) PlacePerson(*_line); // people who lie across the screen still have to fill it
    }
    // Pictures of people end behind the speech box. If there is no box at the bottom, they end at the screen's edge.
    void PlacePerson(const StoryDialogueConfig& line) {
        static constexpr float Seconds = 0.25f;
        bool isCutByBox = !line.DialogueText.empty() && line.BubbleLocation == StoryBubbleLocationType::Bottom;
        float scale = isCutByBox ? 1 : _scaleWithoutBox;
        if (std::ranges::count(_lying, StoryPerson::PictureOf(line)))
            scale = std::max(scale, GetObject().Size().X / _stand->Size().X);
        _standing.Finish();
        _standing = Play(Tween()
                             .At(0, MoveToY(_stand, isCutByBox ? _footBehindBox : 0, Seconds))
                             .At(0, ScaleTo(_stand, scale, Seconds)));
    }
    Color TintAt(int32_t place) const { // the light of the place falls on the person
        return place > 0 && size_t(place) <= _tints.size() ? _tints[size_t(place) - 1] : Color();
    }

    Ref<TMPTextParent> _textParent, _nameTag;
    Ref<Object> _dialogueBox, _tip, _stand; // _stand holds the person
    Ref<StoryPerson> _characterImage;
    std::vector<BubbleLocation> _dialogueLocations;
    std::vector<Color> _tints;       // one for each place
    std::vector<std::string> _lying; // pictures of people who lie across the whole screen
    float _tipDistance = 203, _footBehindBox = 290, _scaleWithoutBox = 1.05f;
    std::optional<StoryDialogueConfig> _line; // empty until the story begins
    Running _speaking, _standing;
    Inject<IStorylineDataProvider> _storylineDataProvider;
    DESIGN(BaseStorylineController, _textParent, _nameTag, _dialogueBox, _tip, _stand, _characterImage,
           _dialogueLocations, _lying, _tints, _tipDistance, _footBehindBox, _scaleWithoutBox)
};
COMPONENT(CutSceneStoryController)

} // namespace
