#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Assets/SimpleSpriteAsset.h"

// One picture that loads itself. Sprites of the world and of the interface are the same thing here, so all three names
// mean the same.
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
