/*
 * Shows one picture out of a list of sprite references, chosen by index. LoadAllSprites preloads
 * the valid references and then shows the current index, and every change of index goes through
 * ShowSpriteAtIndex. The interactable image and the button fill the list when created and turn
 * their state into an index.
 */
#include "Domains/Data/Assets/AddressableMultiSpriteImage.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/scene/Pointer.h"

static constexpr const char* LogTag = "AddressableMultiSpriteImage";

void AddressableMultiSpriteImage::Start() {
    if (_autoLoad) LoadAllSprites().Forget();
}

Task<> AddressableMultiSpriteImage::LoadAllSprites() {
    std::vector<std::string> keys;
    for (auto& reference : _spriteReferences)
        if (reference.RuntimeKeyIsValid()) keys.push_back(reference.RuntimeKey);
    if (keys.empty()) co_return LogWarning("No sprite references to load.", LogTag);
    co_await _sprites.PreloadSprites(std::move(keys));
    ShowSpriteAtIndex(_currentIndex);
}

void AddressableMultiSpriteImage::ShowSpriteAtIndex(int index) {
    if (index < 0 || index >= SpriteCount())
        return LogWarning(Format("Invalid sprite index: %d. Valid range: 0-%d", index, SpriteCount() - 1), LogTag);
    _currentIndex = index;
    // The index is compared again on arrival: if 2 is asked for and then 3, a late picture for 2
    // is dropped. A failed load leaves the old picture in place.
    _sprites.LoadSprite(_spriteReferences[size_t(index)].RuntimeKey, [self = Ref(this), index](const Sprite* sprite) {
        if (self && sprite && self->_currentIndex == index) self->SetPicture(sprite);
    });
}

void AddressableMultiSpriteImage::Next() {
    // Wraps round at the end: from 2 of 3 pictures, (2 + 1) % 3 is 0. An empty list must be kept
    // out, because it would divide by zero.
    if (SpriteCount()) ShowSpriteAtIndex((_currentIndex + 1) % SpriteCount());
}
void AddressableMultiSpriteImage::Previous() {
    // The count is added first because -1 % 3 is -1 in C++: from 0 of 3 pictures, (0 + 3 - 1) % 3
    // is 2.
    if (SpriteCount()) ShowSpriteAtIndex((_currentIndex + SpriteCount() - 1) % SpriteCount());
}

COMPONENT(AddressableMultiSpriteImage)

void AddressableInteractableUiImage::Created() {
    _spriteReferences = {_interactableSpriteReference, _nonInteractableSpriteReference};
    ToggleInteractable(_startInteractable);
}

void AddressableInteractableUiImage::ToggleInteractable(bool interactable) {
    int index = interactable ? 0 : 1;
    // Otherwise the picture of the other state would stay visible.
    if (!_spriteReferences[size_t(index)].RuntimeKeyIsValid()) SetPicture(nullptr);
    ShowSpriteAtIndex(index);
}

COMPONENT(AddressableInteractableUiImage)

void AddressableUiButton::Created() {
    // The order has to match the values of ButtonStateType, which SetButtonState uses as indices.
    _spriteReferences = {_normalSpriteReference, _highlightedSpriteReference, _pressedSpriteReference,
                         _selectedSpriteReference, _disabledSpriteReference};
}

void AddressableUiButton::SetButtonState(ButtonStateType newState) {
    // Update comes here on every frame, so an unchanged state must not ask for its picture again.
    if (std::exchange(_currentState, newState) == newState) return;
    bool hasOwn = _spriteReferences[size_t(newState)].RuntimeKeyIsValid();
    ShowSpriteAtIndex(hasOwn ? int(newState) : int(ButtonStateType::Normal));
}

void AddressableUiButton::Update(float) {
    // With manual control the state stays as SetButtonState left it. That is the way to show
    // Selected, which GetCurrentButtonState does not return.
    if (!_manualStateControl) SetButtonState(GetCurrentButtonState());
}

ButtonStateType AddressableUiButton::GetCurrentButtonState() const {
    if (!_button->Interactable()) return ButtonStateType::Disabled;
    auto& object = _button->GetObject();
    if (!object.Area().Contains(object.ToLocal(Pointer::Position()))) return ButtonStateType::Normal;
    return Pointer::Down() ? ButtonStateType::Pressed : ButtonStateType::Highlighted;
}

COMPONENT(AddressableUiButton)
