#include "Domains/Data/Widgets/TypeWriter.h"

void TypeWriterMessage::StartAnimatingText(std::string message, std::function<void()> callback) {
    _currentMessage = std::move(message);
    _displayMessage.clear();
    _timer = 0;
    _onActionCallback = std::move(callback);
    if (!IsActive()) GetFullMessageAndCallback();
}
void TypeWriterMessage::Update(float seconds) {
    if (!IsActive()) return;
    for (_timer -= seconds; _timer <= 0; _timer += _timePerCharacter) {
        size_t next = _displayMessage.size() + 1; // a character may be several bytes
        while (next < _currentMessage.size() && (_currentMessage[next] & 0xC0) == 0x80) ++next;
        _displayMessage = _currentMessage.substr(0, next);
        if (next >= _currentMessage.size()) return (void)GetFullMessageAndCallback();
    }
}
std::string TypeWriterMessage::GetFullMessageAndCallback() {
    if (IsActive()) _displayMessage = std::exchange(_currentMessage, {});
    if (auto callback = std::exchange(_onActionCallback, {})) callback();
    return _displayMessage;
}

void TypeWriter::SetText() {
    constexpr float whole = 2.5f; // seconds
    StartAnimatingText(_message, {}, whole / float(std::max<size_t>(_message.size(), 1)));
}
void TypeWriter::StartAnimatingText(const std::string& message, std::function<void()> callback,
                                    float timePerCharacter) {
    _text->SetText(message);
    _typeWriterMessage.SetTimePerCharacter(timePerCharacter);
    _typeWriterMessage.StartAnimatingText(_text->ShownText(), std::move(callback));
    Show();
}
void TypeWriter::Update(float seconds) {
    if (!IsActive()) return;
    _typeWriterMessage.Update(seconds);
    Show();
}
void TypeWriter::Finish() {
    _typeWriterMessage.GetFullMessageAndCallback();
    Show();
}
void TypeWriter::Show() {
    auto& typed = _typeWriterMessage.GetDisplayMessage();
    auto count = std::ranges::count_if(typed, [](char byte) { return (byte & 0xC0) != 0x80; });
    auto& letters = _text->Letters();
    for (size_t i = 0; i < letters.size(); i++) letters[i].Alpha = !IsActive() || i < size_t(count) ? 1 : 0;
}

COMPONENT(TypeWriter)
