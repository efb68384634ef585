/*
 * Switches controls on and off and changes their texts to match, by style or by tint. Interactable
 * passes the state on to each IInteractable part it finds.
 */
#include "Domains/Data/Widgets/Interactable.h"
#include "engine/core/Log.h"

void Interactable::ToggleInteractability(bool on) {
    _isInteractable = on;
    for (auto& part : GetObject().All<IInteractable>()) part->ToggleInteractable(on);
}
void Interactability::Created() {
    // Only reported; the component goes on without the font.
    if (!_standardFont) LogError("no standard text available at " + GetObject().Path());
}
void Interactability::SetInteractable(bool on) {
    GetObject().SetInteractable(on);
    for (auto& text : _texts) text->SetStyle(on ? _standardFont : _nonInteractableFont);
}
void TMPInteractabilityColor::ToggleInteractable(bool on) {
    GetObject().SetInteractable(on);
    _text->SetTint(on ? _standardColor : _grayedOutColor);
}

COMPONENT(Interactable)
COMPONENT(Interactability)
COMPONENT(InteractabilityImage)
COMPONENT(TMPInteractabilityColor)
