#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Assets/SimpleSpriteAsset.h"

// A picture that loads itself. The game's world and its interface use the same kind of picture, so all three names mean
// the same.
class AddressableSpriteRenderer : public AddressableUiImage {
public:
    AddressableSpriteRenderer() { _autoLoad = true; }
};
class AddressableUiSprite : public AddressableSpriteRenderer {};
class AddressableUiSpriteRenderer : public AddressableSpriteRenderer {};

COMPONENT(SimpleSpriteAsset)
COMPONENT(AddressableSpriteRenderer)
COMPONENT(AddressableUiSprite)
COMPONENT(AddressableUiSpriteRenderer)
