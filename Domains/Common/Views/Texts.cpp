#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Data/Widgets/TypeWriter.h"

void TMPTextParent::Created() {
    if (_texts.empty()) _texts.push_back(GetObject().Get<Label>());
}
void TMPTextParent::SetText(const std::string& text) {
    for (auto& label : _texts) label->SetText(text);
}
void TMPTextParent::SetBottomTextColor(Color color) {
    if (_texts.size() > 1) return Bottom()->SetTint(color);
    auto& layers = Bottom()->Style().Layers; // of a single label: its outline and shadow
    for (size_t i = 0; i < layers.size(); i++)
        if (!layers[i].Face) Bottom()->SetLayerColor(i, color);
}
void TMPTextParent::PlayLetterByLetterPunchScale(float charDuration, float charDelay,
                                                 std::function<void()> onComplete) {
    for (auto& label : _texts) Play(PunchLetters(label, charDuration, charDelay).Real());
    auto letters = std::ranges::count_if(Bottom()->Block().Glyphs, [](auto& glyph) { return !glyph.Shape->Empty; });
    if (onComplete) After(RealSeconds(charDelay * float(letters)), std::move(onComplete));
}

void TypeWriter::SetText() {
    constexpr float whole = 2.5f; // seconds
    StartAnimatingText(_message, {}, whole / float(std::max<size_t>(_message.size(), 1)));
}
void TypeWriter::StartAnimatingText(const std::string& message, std::function<void()> callback,
                                    float timePerCharacter) {
    _running.Stop();
    _text->SetText(message);
    float count = float(_text->Letters().size());
    auto show = [text = _text](float shown) {
        auto& letters = text->Letters();
        for (size_t i = 0; i < letters.size(); i++) letters[i].Alpha = float(i) < shown ? 1 : 0;
    };
    show(0);
    _running = Play(Animate(0, count, count * timePerCharacter, show).OnDone(std::move(callback)));
}
void TypeWriter::Finish() { _running.Finish(); }

namespace {

ENUM(UiTextKey, UnlimitedTimeUi)

struct TextChange {
    static inline Event<UiTextKey, const std::string&> Happened;
};

// A text that others repeat, wherever they stand.
class TMPTextChangeNotifier : public Component {
    void Update(float) override {
        if (_tmpText->Text() == _previousText) return;
        _previousText = _tmpText->Text();
        TextChange::Happened(_idKey, _previousText);
    }
    Ref<Label> _tmpText;
    UiTextKey _idKey = UiTextKey::UnlimitedTimeUi;
    std::string _previousText;
    DESIGN(Component, _tmpText, _idKey)
};
class TMPTextChangeObserver : public Component {
    void Created() override { Listen(TextChange::Happened, &TMPTextChangeObserver::OnTextChanged); }
    void OnTextChanged(UiTextKey key, const std::string& newText) {
        if (key == _idKey) _tmpText->SetText(newText);
    }
    Ref<Label> _tmpText;
    UiTextKey _idKey = UiTextKey::UnlimitedTimeUi;
    DESIGN(Component, _tmpText, _idKey)
};

// Slants a text, as if it were written in a hurry.
class TextShearEffect : public Component {
    void Created() override { _tmpText->SetSlant({_horizontalShearAngle, _verticalShearAngle}); }
    Ref<Label> _tmpText;
    float _horizontalShearAngle = 0, _verticalShearAngle = 0; // degrees
    DESIGN(Component, _tmpText, _horizontalShearAngle, _verticalShearAngle)
};

} // namespace

COMPONENT(TMPTextParent)
COMPONENT(TypeWriter)
COMPONENT(TMPTextChangeNotifier)
COMPONENT(TMPTextChangeObserver)
COMPONENT(TextShearEffect)
