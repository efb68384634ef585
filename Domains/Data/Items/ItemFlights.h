#pragma once
#include "Domains/Data/Items/ItemValues.h"

// Collected currency flies from the position to its bar; the amount decides how many pieces.
struct CurrencyUiCollectionData {
    Vec2 Position;
    ItemCollectionType CollectionType{};
    int32_t Amount = 0;
};

// Won items fly to where the player will find them: on the board each by itself to the gifts button; in the lobby as
// one to the play button; over the store or the sketchbook as one to the avatar beside the popup.
struct UiGiftItemUpdateData {
    Vec2 Position;
    const ItemConfig* Data = nullptr;
    int32_t Amount = 1;
    std::function<void()> OnComplete; // when all have arrived; may be empty
};

// The same for a picture, hours without ads for instance.
struct UiGiftSpriteUpdateData {
    Vec2 Position;
    std::string Sprite;
    std::function<void()> OnComplete; // may be empty
};
