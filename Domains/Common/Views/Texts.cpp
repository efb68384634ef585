/*
 * Texts made of several labels, texts that appear letter by letter, and bent or slanted ones. For
 * typing, TypeWriter gives the whole text to its label and the shown characters to a
 * TypeWriterMessage. That message decides in each Update how much is typed, and Show turns this
 * into the visibility of the letters.
 */
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Data/Widgets/TypeWriter.h"

void TMPTextParent::Created() {
    if (_texts.empty()) _texts.push_back(GetObject().Get<Label>());
}
void TMPTextParent::SetText(const std::string& text) {
    for (auto& label : _texts) label->SetText(text);
}
void TMPTextParent::SetBottomTextColor(Color color) {
    // Layers inside a label matter only when it stands alone; here the bottom label takes the
    // colour as a whole.
    if (_texts.size() > 1) return Bottom()->SetTint(color);
    auto& layers = Bottom()->Style().Layers; // a single label draws its own outline and shadow
    for (size_t i = 0; i < layers.size(); i++)
        if (!layers[i].Face) Bottom()->SetLayerColor(i, color);
}
void TMPTextParent::PlayLetterByLetterPunchScale(float charDuration, float charDelay,
                                                 std::function<void()> onComplete) {
    for (auto& label : _texts) Play(PunchLetters(label, charDuration, charDelay).Real());
    // Counted in one label, because SetText gives them all the same text.
    auto letters = std::ranges::count_if(Bottom()->Block().Glyphs, [](auto& glyph) { return !glyph.Shape->Empty; });
    if (onComplete) After(RealSeconds(charDelay * float(letters)), std::move(onComplete));
}

void TypeWriterMessage::StartAnimatingText(std::string message, std::function<void()> callback) {
    _currentMessage = std::move(message);
    _displayMessage.clear();
    _timer = 0;
    _onActionCallback = std::move(callback);
    // Update does nothing while inactive, so with nothing to type the callback has to come from
    // here.
    if (!IsActive()) GetFullMessageAndCallback();
}
void TypeWriterMessage::Update(float seconds) {
    if (!IsActive()) return;
    // A slow frame types several characters to catch up: with 0.04 seconds for each, a first frame
    // of 0.1 types three and leaves 0.02 on the timer.
    for (_timer -= seconds; _timer <= 0; _timer += _timePerCharacter) {
        // Bytes of the form 10xxxxxx continue a UTF-8 character, so they are taken along with its
        // first byte and no character is cut in half.
        size_t next = _displayMessage.size() + 1; // a character may be several bytes
        while (next < _currentMessage.size() && (_currentMessage[next] & 0xC0) == 0x80) ++next;
        _displayMessage = _currentMessage.substr(0, next);
        // Leaves at once, because the callback may have started another message.
        if (next >= _currentMessage.size()) return (void)GetFullMessageAndCallback();
    }
}
std::string TypeWriterMessage::GetFullMessageAndCallback() {
    if (IsActive()) _displayMessage = std::exchange(_currentMessage, {});
    // Taken out before the call, so that it runs only once and may itself start a new message with
    // a new callback.
    if (auto callback = std::exchange(_onActionCallback, {})) callback();
    return _displayMessage;
}

void TypeWriter::SetText() {
    constexpr float whole = 2.5f; // seconds
    // A longer message types faster: 50 bytes get 0.05 seconds each. The minimum of 1 avoids
    // dividing by zero for an empty message.
    StartAnimatingText(_message, {}, whole / float(std::max<size_t>(_message.size(), 1)));
}
void TypeWriter::StartAnimatingText(const std::string& message, std::function<void()> callback,
                                    float timePerCharacter) {
    _text->SetText(message);
    _typeWriterMessage.SetTimePerCharacter(timePerCharacter);
    // Types what the label shows, not the raw message, so that the count in Show fits the label's
    // letters.
    _typeWriterMessage.StartAnimatingText(_text->ShownText(), std::move(callback));
    Show();
}
void TypeWriter::Update(float seconds) {
    if (!IsActive()) return;
    _typeWriterMessage.Update(seconds);
    Show();
}
void TypeWriter::Finish() {
    // Ends the typing early. The callback still runs, unless it already has.
    _typeWriterMessage.GetFullMessageAndCallback();
    Show();
}
void TypeWriter::Show() {
    auto& typed = _typeWriterMessage.GetDisplayMessage();
    // Counts characters, not bytes: "né" has three bytes but gives 2.
    auto count = std::ranges::count_if(typed, [](char byte) { return (byte & 0xC0) != 0x80; });
    auto& letters = _text->Letters();
    // Only the alpha changes, so letters keep their places while the text is typed. Once typing is
    // over, all of them show, whatever the count.
    for (size_t i = 0; i < letters.size(); i++) letters[i].Alpha = !IsActive() || i < size_t(count) ? 1 : 0;
}

namespace {

// Lays a text on an arc.
class TMPCurvedText : public Component {
    void Enabled() override { _textComponent->SetBend(_radius); }
    // The label holds the bend, so it would stay curved without this.
    void Disabled() override { _textComponent->SetBend(0); }
    Ref<Label> _textComponent;
    float _radius = 1000; // of a circle below the text; negative: above
    DESIGN(Component, _textComponent, _radius)
};

// Slants a text, as if it were written in a hurry.
class TextShearEffect : public Component {
    void Enabled() override { ApplyShearEffect(); }
    // Likewise, the slant has to be taken back from the label.
    void Disabled() override { _tmpText->SetSlant({}); }
    void ApplyShearEffect() { _tmpText->SetSlant({_horizontalShearAngle, _verticalShearAngle}); }
    Ref<Label> _tmpText;
    float _horizontalShearAngle = 0, _verticalShearAngle = 0; // degrees
    DESIGN(Component, _tmpText, _horizontalShearAngle, _verticalShearAngle)
};

} // namespace

COMPONENT(TMPTextParent)
COMPONENT(TypeWriter)
COMPONENT(TMPCurvedText)
COMPONENT(TextShearEffect)
