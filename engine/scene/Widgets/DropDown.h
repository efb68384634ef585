#pragma once
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace engine {

// Lets the player choose one of several texts. A tap opens the list, whose buttons are in the template. A tap on a
// button chooses its text.
class DropDown : public Button {
public:
    Event<> Chosen;                                     // fires when the player has chosen
    const std::string& Value() const { return _value; } // the name of the chosen button's object

    void Created() override;
    void Tapped() override;
    DESIGN(Button, _label, _list)

private:
    void Choose(const Ref<Button>& option);
    Ref<Label> _label;
    Ref<Object> _list;
    std::string _value; // at first, the name of the first button's object
};

} // namespace engine
