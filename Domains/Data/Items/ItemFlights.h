#pragma once
#include "Domains/Data/Items/ItemValues.h"

// Collected currency flies from the position to its bar. The amount decides how many pieces fly.
struct CurrencyUiCollectionData {
    Vec2 Position;
    ItemCollectionType CollectionType{};
    int32_t Amount = 0;
};

// Won items fly to the place where players will find them. On the board, each one flies to the gifts button. In the
// studio, one picture flies to the play button. Over the store or the sketchbook, one flies to the avatar beside the
// popup.
struct UiGiftItemUpdateData {
    Vec2 Position;
    const ItemConfig* Data = nullptr;
    int32_t Amount = 1;
    std::function<void()> OnComplete; // runs when all have arrived; may be empty
};

// The same for a reward that is only a picture, such as hours without ads.
struct UiGiftSpriteUpdateData {
    Vec2 Position;
    std::string Sprite;
    std::function<void()> OnComplete; // may be empty
};
