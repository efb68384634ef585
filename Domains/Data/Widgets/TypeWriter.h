#pragma once
#include "engine/scene/Widgets/Label.h"

// A message that appears character by character.
class TypeWriterMessage {
public:
    void StartAnimatingText(std::string message, std::function<void()> callback = {});
    void SetTimePerCharacter(float seconds) { _timePerCharacter = seconds; }
    bool IsActive() const { return !_currentMessage.empty(); }
    void Update(float seconds);
    std::string GetFullMessageAndCallback(); // shows the rest at once and returns the whole message

    // The whole message. Empty when it is finished.
    const std::string& GetCurrentMessage() const { return _currentMessage; }
    const std::string& GetDisplayMessage() const { return _displayMessage; } // the part that is visible so far

private:
    std::string _currentMessage, _displayMessage;
    float _timer = 0, _timePerCharacter = 0.05f; // seconds
    std::function<void()> _onActionCallback;
};

// Types a message letter by letter. Each letter appears at its final place, so that no word jumps to the next line.
class TypeWriter : public Component {
public:
    void SetText(); // types the template's message in 2.5 s
    void StartAnimatingText(const std::string& message, std::function<void()> callback = {},
                            float timePerCharacter = 0.05f);
    void Finish(); // shows the rest at once
    bool IsActive() const { return _typeWriterMessage.IsActive(); }
    void Update(float seconds) override;
    DESIGN(Component, _text, _message, &TypeWriter::SetText, &TypeWriter::Finish)

private:
    void Show();
    Ref<Label> _text;
    std::string _message;
    TypeWriterMessage _typeWriterMessage;
};
