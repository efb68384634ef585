#pragma once
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace engine {

// A line of text that the player can write. A tap begins, and a press anywhere else or the Enter key ends it. The label
// should be aligned to the left.
class TextField : public Button {
public:
    Event<> Edited;
    Event<> Entered; // fires when the player presses the Enter key
    const std::string& Text() const { return _text; }
    void SetText(std::string text);

    // The window calls these functions for the keyboard. They change the field in which the player is writing.
    static void Type(std::string_view text);
    static void Erase(); // deletes the last letter
    static void Enter();

    void Created() override;
    void Update(float seconds) override;
    void Disabled() override { Leave(); }
    void Tapped() override;
    DESIGN(Button, _label, _hint, _most, _letters)

private:
    void Edit(std::string text);
    void Leave();
    void Show();

    static inline Ref<TextField> _writing;
    Ref<Label> _label;
    std::string _hint;    // shown while the field is empty
    int _most = 200;      // how many bytes the text may have
    std::string _letters; // the allowed letters. Empty: all
    std::string _text;
    float _blink = 0;
};

} // namespace engine
