/*
 * Opens and closes a list of buttons and takes over the name and text of the one that is clicked.
 */
#include "engine/scene/Widgets/DropDown.h"

namespace engine {

void DropDown::Created() {
    auto options = _list->All<Button>();
    for (auto& option : options)
        Listen(option->Clicked, [this, option] {
            Choose(option);
            Chosen();
        });
    // Calls Choose alone, so the first choice hides the list without firing Chosen.
    if (!options.empty()) Choose(options.front());
}

void DropDown::Tapped() {
    Button::Tapped();
    if (Interactable()) _list->SetActive(!_list->Active());
}

void DropDown::Choose(const Ref<Button>& option) {
    _value = option->GetObject().Name;
    _label->SetText(option->GetObject().All<Label>().front()->Text());
    _list->SetActive(false);
}

COMPONENT(DropDown)

} // namespace engine
