#pragma once
#include "Domains/Data/Assets/AddressableSpriteHandleManager.h"
#include "Domains/Data/Widgets/IInteractable.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Image.h"

// An image that takes turns with several pictures. They are loaded together, so none is waited for when its turn comes.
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

// One picture while it can be used, another or none while it can't.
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

// The picture of a button in each of its states; those without one show the normal one. It follows the pointer by
// itself, or its owner sets the state.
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
