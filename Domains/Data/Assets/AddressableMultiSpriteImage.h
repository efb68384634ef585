#pragma once
#include "Domains/Data/Assets/AddressableSpriteHandleManager.h"
#include "Domains/Data/Widgets/IInteractable.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Image.h"

// An image that can switch between several pictures. They are all loaded at the start, so switching needs no wait.
class AddressableMultiSpriteImage : public Image {
public:
    int CurrentIndex() const { return _currentIndex; }
    int SpriteCount() const { return int(_spriteReferences.size()); }
    Task<> LoadAllSprites();
    void ShowSpriteAtIndex(int index);
    void Next();
    void Previous();
    void ShowInitialSprite() { ShowSpriteAtIndex(0); }
    void Start() override;
    DESIGN(Image, _spriteReferences, _autoLoad, &AddressableMultiSpriteImage::Next,
           &AddressableMultiSpriteImage::Previous, &AddressableMultiSpriteImage::ShowInitialSprite)

protected:
    std::vector<SpriteReference> _spriteReferences;

private:
    bool _autoLoad = true;
    int _currentIndex = 0;
    AddressableSpriteHandleManager _sprites{"AddressableMultiSpriteImage"};
};

// Shows one picture while it can be used, and another one or nothing while it can't.
class AddressableInteractableUiImage : public AddressableMultiSpriteImage, public IInteractable {
public:
    bool IsInteractable() const { return !CurrentIndex(); }
    void ToggleInteractable(bool interactable) override;
    void Created() override;
    DESIGN(Image, _interactableSpriteReference, _nonInteractableSpriteReference, _startInteractable)

private:
    SpriteReference _interactableSpriteReference, _nonInteractableSpriteReference;
    bool _startInteractable = true;
};

ENUM(ButtonStateType, Normal, Highlighted, Pressed, Selected, Disabled)

// A button's picture for each of its states. States without a picture show the normal one. The state follows the
// pointer, unless `manualStateControl` leaves it to the owner.
class AddressableUiButton : public AddressableMultiSpriteImage, public IInteractable {
public:
    ButtonStateType CurrentState() const { return _currentState; }
    void SetButtonState(ButtonStateType newState);
    void ToggleInteractable(bool interactable) override { _button->SetInteractable(interactable); }
    void Created() override;
    void Update(float seconds) override;
    DESIGN(Image, _button, _normalSpriteReference, _highlightedSpriteReference, _pressedSpriteReference,
           _selectedSpriteReference, _disabledSpriteReference, _manualStateControl)

private:
    ButtonStateType GetCurrentButtonState() const;

    Ref<Button> _button;
    SpriteReference _normalSpriteReference, _highlightedSpriteReference, _pressedSpriteReference,
        _selectedSpriteReference, _disabledSpriteReference;
    bool _manualStateControl = false;
    ButtonStateType _currentState = ButtonStateType::Normal;
};
