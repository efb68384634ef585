#include "Domains/Story/Views/StoryPerson.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Motions.h"

std::string StoryPerson::PictureOf(const StoryDialogueConfig& line) {
    const char* kind = line.DialogueType == StoryDialogueType::Conversation ? "chat" : "person";
    return Format("%s-%d-%d", kind, int(line.CharacterId), int(line.CharacterOptionId));
}

void StoryPerson::Created() { _lids->SetActive(false); }

void StoryPerson::Enabled() {
    Play(Motion("breathes", _body).Repeat(-1));
    Blink();
}

void StoryPerson::Speak(const StoryDialogueConfig& line) {
    _face->TurnInto(PictureOf(line));
    _lids->SetPicture(FindPicture(LidsOf(line))); // null if the eyes are closed anyway
    _leaning.Finish();
    bool goesOn = std::exchange(_who, line.CharacterId) == line.CharacterId;
    _leaning = Play(Motion(goesOn ? "leansIn" : "comesToSpeak", this));
    if (!goesOn) SfxManager::PlayClip("speaker_turn");
}

void StoryPerson::SetLight(Color color) {
    _face->SetTint(color);
    _lids->SetTint(color);
}

void StoryPerson::Leave() {
    _who = 0;
    _face->TurnInto("");
    _lids->SetPicture(nullptr);
}

void StoryPerson::Blink() {
    constexpr float closed = 0.13f;
    _blinking.Stop();
    _lids->SetActive(false);
    _blinking = After(GameSeconds(_random.Range(2.f, 5.f)), [this] {
        _lids->SetActive(_face->ShownPicture()); // the face may not be loaded yet
        _blinking = After(GameSeconds(closed), [this] { Blink(); });
    });
}

COMPONENT(StoryPerson)
