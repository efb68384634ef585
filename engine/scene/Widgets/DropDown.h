#pragma once
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace engine {

// One of several texts. A tap opens the list, whose buttons stand in the template; a tap on one of them chooses it.
class DropDown : public Button {
public:
    Event<> Chosen;                                     // by the player
    const std::string& Value() const { return _value; } // the name of its object

    void Created() override;
    void Tapped() override;
    DESIGN(Button, _label, _list)

private:
    void Choose(const Ref<Button>& option);
    Ref<Label> _label;
    Ref<Object> _list;
    std::string _value; // the first one to begin with
};

} // namespace engine
