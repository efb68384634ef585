#pragma once
#include "Domains/Data/Items/ItemValues.h"

// Collected currency flies from the position to its bar; the amount decides how many pieces.
struct CurrencyUiCollectionData {
    Vec2 Position;
    ItemCollectionType CollectionType{};
    int32_t Amount = 0;
};

// Where a won gift flies to: the gifts button of the board, its place beside an open popup, or the lobby's play button.
ENUM(GiftTarget, Gifts, PopOut, LobbyPlayButton)

struct UiGiftItemUpdateData {
    Vec2 Position;
    const ItemConfig* Data = nullptr;
    GiftTarget Target{};
    std::function<void()> OnComplete; // may be empty
};

struct UiGiftSpriteUpdateData {
    Vec2 Position;
    std::string Sprite; // name of a picture
    GiftTarget Target{};
    std::function<void()> OnComplete; // may be empty
};
