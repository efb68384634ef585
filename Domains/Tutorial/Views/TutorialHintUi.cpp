#include "Domains/Tutorial/Views/TutorialHintUi.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Pointer.h"

void TutorialHintUi::Created() {
    _left = _speaker->Position();
    for (auto& next : {_tapButton, _anywhere}) Listen(next->Clicked, [this] { Tapped(); });
    Listen(Pointer::OnPress, [this](Vec2) {
        if (_widening.Active()) WidenLater();
    });
    SetActive(false);
}

// "1_2" is the second picture of the first character.
static StoryDialogueConfig LineOf(const std::string& character) {
    StoryDialogueConfig line{.DialogueType = StoryDialogueType::Conversation};
    std::sscanf(character.c_str(), "%d_%d", &line.CharacterId, &line.CharacterOptionId);
    return line;
}

void TutorialHintUi::Setup(const std::string& text, const std::string& character) {
    _text->SetText(text);
    if (!character.empty()) {
        if (!_open) _person->Leave(); // otherwise the face from the last lesson would fade into the new one
        _person->Speak(LineOf(character));
    }
    SfxManager::PlayClip("lesson_hint");
    _moving.Finish();
    SetActive(true);
    _moving = Play(Motion(std::exchange(_open, true) ? "speaksOn" : "speakerComes", this));
}

void TutorialHintUi::Close() {
    if (!std::exchange(_open, false)) return;
    ToggleTapButton(false);
    _moving.Finish();
    _moving = Play(Motion("speakerGoes", this).OnDone([this] {
        SetActive(false);
        _caseTimer->SetActive(false);
    }));
}

// Many players tap the text, and those who have read it tap anywhere. A finger that still taps the board skips nothing.
void TutorialHintUi::ToggleTapButton(bool on) {
    static constexpr double TimeToRead = 2; // seconds
    _tapButton->SetActive(on);
    _anywhere->SetActive(on);
    if (!on) return _widening.Stop();
    _anywhere->GetObject().SetSize(_box->Size());
    Pointer::LockBriefly();
    _isReadAt = Clocks::Now(Clock::Real) + TimeToRead;
    WidenLater();
}
void TutorialHintUi::WidenLater() {
    static constexpr double Pause = 0.6; // seconds without a touch
    double left = std::max(_isReadAt - Clocks::Now(Clock::Real), Pause);
    _widening.Stop();
    _widening = After(RealSeconds(float(left)), [this] { _anywhere->GetObject().SetSize({1e4f, 1e4f}); });
}

CaseTimer& TutorialHintUi::ShowCaseTimer(std::shared_ptr<CaseGridItem> item) {
    _caseIcon->SetPicture(ItemPicture(item->Id()));
    _caseTimer->SetupItem(std::move(item));
    return *_caseTimer;
}

// ---- where the panel goes

static float Common(Rect a, Rect b) {
    float width = std::min(a.X + a.W, b.X + b.W) - std::max(a.X, b.X);
    float height = std::min(a.Y + a.H, b.Y + b.H) - std::max(a.Y, b.Y);
    return std::max(width, 0.f) * std::max(height, 0.f);
}

float TutorialHintUi::Hides(Vec2 place, float side, const std::vector<Rect>& places) const {
    auto areaOf = [&](const Object& part, Vec2 at) {
        Vec2 size = part.Size(), middle = place + at;
        return GetObject().Parent()->WorldArea({middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y});
    };
    Rect box = areaOf(*_box, {}), speaker = areaOf(*_speaker, {_left.X * side, _left.Y});
    float hidden = 0;
    for (auto& shown : places) hidden += Common(shown, box) + Common(shown, speaker);
    return hidden;
}

void TutorialHintUi::KeepClearOf(const std::vector<Rect>& places) {
    if (_tapButton->GetObject().Active()) return; // the player is reading, and the hand points at the panel itself
    Vec2 best = _places.front();
    float bestSide = 1, least = std::numeric_limits<float>::max();
    for (Vec2 place : _places)
        for (float side : {1.f, -1.f})
            if (float hidden = Hides(place, side, places); hidden < least)
                best = place, bestSide = side, least = hidden;
    GetObject().SetPosition(best);
    _speaker->SetPosition({_left.X * bestSide, _left.Y});
}

COMPONENT(TutorialHintUi)
