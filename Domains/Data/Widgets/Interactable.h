#pragma once
#include "Domains/Data/Widgets/IInteractable.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// Changes the look of this object and everything below it when a control can't be used. Doesn't switch the control off.
class Interactable : public Component {
public:
    void ToggleInteractability(bool on);
    bool IsInteractable() const { return _isInteractable; }
    DESIGN(Component, _isInteractable, &Interactable::ToggleInteractability)

private:
    bool _isInteractable = true;
};

// Switches a group of controls on or off, and changes the look of its texts.
class Interactability : public Component {
public:
    void SetInteractable(bool on);
    bool IsInteractable() const { return GetObject().Interactable(); }
    void Created() override;
    DESIGN(Component, _texts, _standardFont, _nonInteractableFont, &Interactability::SetInteractable)

private:
    std::vector<Ref<Label>> _texts;
    const TextStyle *_standardFont = nullptr, *_nonInteractableFont = nullptr;
};

using TMPInteractability = Interactability;

class InteractabilityImage : public Component, public IInteractable {
public:
    void ToggleInteractable(bool on) override { _image->SetPicture(on ? _interactableSprite : _nonInteractableSprite); }
    DESIGN(Component, _image, _interactableSprite, _nonInteractableSprite)

private:
    Ref<Image> _image;
    const Sprite *_interactableSprite = nullptr, *_nonInteractableSprite = nullptr;
};

class TMPInteractabilityColor : public Component, public IInteractable {
public:
    void ToggleInteractable(bool on) override;
    DESIGN(Component, _text, _standardColor, _grayedOutColor)

private:
    Ref<Label> _text;
    Color _standardColor = Color::Hex(0x5A2A45), _grayedOutColor = Color::Hex(0xAB989E);
};
