#pragma once
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace engine {

// A line to write into. A tap begins, a press anywhere else or the Enter key ends it. The label should stand at the
// left.
class TextField : public Button {
public:
    Event<> Edited;
    Event<> Entered; // with the Enter key
    const std::string& Text() const { return _text; }
    void SetText(std::string text);

    // What the keyboard does, told by the window; goes to the field that is being written in.
    static void Type(std::string_view text);
    static void Erase(); // the last letter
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
    std::string _hint;    // stands there while it is empty
    int _most = 200;      // bytes
    std::string _letters; // that it takes; empty: all
    std::string _text;
    float _blink = 0;
};

} // namespace engine
