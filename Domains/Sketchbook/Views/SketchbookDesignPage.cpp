#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Sketchbook/Views/SketchBookPopup.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// One of the cloths to choose from.
class SketchOptionButton : public Component {
public:
    void Setup(const std::string& design) { _swatch->Show(design); }
    void SetSelected(bool on) {
        _highlighted->SetActive(on);
        _check->SetActive(on);
        if (!on) return;
        Play(Motion("bump", this));
        Play(Motion("pop", _check));
    }
    Ref<Button> GetButton() const { return _button; }
    DESIGN(Component, _swatch, _highlighted, _check, _button)

private:
    Ref<AddressableUiImage> _swatch;
    Ref<Object> _highlighted, _check;
    Ref<Button> _button;
};
COMPONENT(SketchOptionButton)

// The bought sketches that still need a design, the newest first.
class SketchbookDesignPage : public SwipeablePage {
public:
    void Created() override;
    bool CanOpen() const override { return !Waiting().empty(); }
    const char* CantOpenMessage() const override { return "NO AVAILABLE DESIGNS"; }
    void Open() override;
    bool CanMove(bool right) const override { return right ? _currentPage > 0 : _currentPage + 1 < Waiting().size(); }
    void Move(bool right) override {
        _currentPage += right ? size_t(-1) : 1;
        FillPage();
    }
    DESIGN(SwipeablePage, _sketchIcon, _colour, _pencil, _sketchName, _optionButtons, _previews, _confirmButton,
           _finished, _finishedIcon, _successMessage)

private:
    const std::vector<int32_t>& Waiting() const { return _books->CurrentSketchBookStatusData()->SketchesToBeDesigned; }
    int32_t SketchId() const { return Waiting()[_currentPage]; }
    void FillPage();
    void DrawSketch();
    void LayPencil(float seconds);
    void ShowOptions(const SketchBookSettings& sketch, int chosen);
    void ShowPreviewItems(const SketchBookSettings& sketch);
    void SelectSketchVersion(int option);
    void ConfirmDesign();

    Ref<AddressableUiImage> _sketchIcon, _colour, _finishedIcon; // the colour pours over the icon
    Ref<Object> _pencil, _previews, _finished;
    Ref<Label> _sketchName, _successMessage;
    std::vector<Ref<SketchOptionButton>> _optionButtons;
    Ref<Button> _confirmButton;
    size_t _currentPage = 0; // index in Waiting(), where the newest is last
};
COMPONENT(SketchbookDesignPage)

void SketchbookDesignPage::Created() {
    SwipeablePage::Created();
    for (size_t i = 0; i < _optionButtons.size(); ++i)
        Listen(_optionButtons[i]->GetButton()->Clicked, [this, i] { SelectSketchVersion(int(i) + 1); });
    Listen(_confirmButton->Clicked, &SketchbookDesignPage::ConfirmDesign);
}

void SketchbookDesignPage::Open() {
    BookPage::Open();
    _currentPage = Waiting().size() - 1;
    FillPage();
}

void SketchbookDesignPage::FillPage() {
    ShowAnew();
    auto& sketch = *_books->GetBookSettingsForSketch(SketchId());
    auto& version = _books->GetPurchasedSketchDetails(SketchId())->TemporarySketchVersion;
    auto chosen = version.find('_');
    _finished->SetActive(false);
    for (auto& icon : {_sketchIcon, _colour, _finishedIcon})
        icon->GetObject().SetSize(sketch.IsTallFrame ? Vec2{716, 1389} : Vec2{610, 610});
    _sketchIcon->Show(version);
    _colour->Show("");
    auto name = sketch.OptionDisplayName;
    if (auto line = name.find("<br>"); line != name.npos) name.replace(line, 4, " ");
    _sketchName->SetText(name);
    ShowOptions(sketch, chosen == version.npos ? 0 : std::stoi(version.substr(chosen + 1)));
    ShowPreviewItems(sketch);
    ShowArrows();
    if (chosen == version.npos) DrawSketch();
    else LayPencil(0);
}

// On the lower edge of the page. Hidden if there is an arrow to another sketch, which it would cover.
void SketchbookDesignPage::LayPencil(float seconds) {
    _pencil->SetActive(!CanMove(false));
    _pencil->StopTweens();
    _pencil->Play(MoveTo(_pencil, {-20, -820}, seconds).Ease(Ease::InOutSine));
    _pencil->Play(TurnTo(_pencil, 3, seconds).Ease(Ease::InOutSine));
}

// The pencil moves down the page, and the sketch appears above it.
void SketchbookDesignPage::DrawSketch() {
    static constexpr float Seconds = 1.1f, DrawingPencil = -120; // degrees
    SfxManager::PlayClip("pencil");
    Vec2 size = _sketchIcon->GetObject().Size(), middle = _sketchIcon->GetObject().Position();
    _sketchIcon->SetFill(0);
    _pencil->SetActive(true);
    _pencil->StopTweens();
    _pencil->SetRotation(DrawingPencil);
    Play(Animate(0, 1, Seconds, [this, size, middle](float k) {
             static constexpr float Strokes = 9 * 2 * std::numbers::pi_v<float>;
             _sketchIcon->SetFill(k);
             _pencil->SetPosition(middle + Vec2{size.X * 0.25f * std::sin(k * Strokes), size.Y * (0.5f - k)});
         }).OnDone([this] { LayPencil(0.4f); }));
}

void SketchbookDesignPage::ShowOptions(const SketchBookSettings& sketch, int chosen) {
    for (size_t i = 0; i < _optionButtons.size(); ++i) {
        _optionButtons[i]->SetActive(i < sketch.Designs.size());
        if (i < sketch.Designs.size()) _optionButtons[i]->Setup(sketch.Designs[i]);
        _optionButtons[i]->SetSelected(int(i) + 1 == chosen);
    }
    _confirmButton->SetActive(chosen);
}

void SketchbookDesignPage::ShowPreviewItems(const SketchBookSettings& sketch) {
    DestroyChildren(_previews);
    for (auto& [id, option] : _books->GetPage(sketch.BookId, sketch.PageId)->PageOptions)
        if (auto* other = _books->GetPurchasedSketchDetails(option->SketchId);
            other && other->Status == SketchBookOutfitDesignItemStatus::Complete)
            Instantiate("book/preview", _previews)->Find<AddressableUiImage>("icon")->Show(other->SketchVersion);
}

void SketchbookDesignPage::SelectSketchVersion(int option) {
    static constexpr float Seconds = 0.7f;
    auto& version = _books->GetPurchasedSketchDetails(SketchId())->TemporarySketchVersion;
    _sketchIcon->SetSprite(_colour->ShownPicture());
    _books->PreviewDesign(SketchId(), option);
    _colour->Show(version);
    _colour->SetFill(0);
    Play(FillTo(_colour, 1, Seconds).Ease(Ease::InOutSine));
    SfxManager::PlayClip("colour_pours");
    for (size_t i = 0; i < _optionButtons.size(); ++i) _optionButtons[i]->SetSelected(int(i) + 1 == option);
    if (!_confirmButton->GetObject().Active()) Play(Motion("rises", _confirmButton));
    _confirmButton->SetActive(true);
}

void SketchbookDesignPage::ConfirmDesign() {
    static constexpr float ReadingSeconds = 3.4f;
    int32_t sketchId = SketchId();
    if (!_book->ConfirmedDesign(sketchId)) return;
    _confirmButton->SetActive(false);
    _successMessage->SetText(_books->GetBookSettingsForSketch(sketchId)->DesignText);
    _finishedIcon->Show(_books->GetPurchasedSketchDetails(sketchId)->SketchVersion);
    _finished->SetActive(true);
    SfxManager::PlayClip("ribbon_title");
    Play(Motion("dim", _finished));
    Play(Motion("bump", _finishedIcon));
    TellStory(ReadingSeconds, StoryTriggerType::SketchBookSketchDesigned, sketchId,
              [this] { _book->Pages()->SelectPage(SketchbookPageType::Outfits); });
}

} // namespace
