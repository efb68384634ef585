#pragma once
#include "Domains/Data/Items/BoardSaveData.h"

struct ItemConfig;
class BaseGridItem;
// A board item lives as long as somebody holds it: one that has left the board may still slide into a merge.
using GridItemPtr = std::shared_ptr<BaseGridItem>;

// Some of one catalogue entry, as rewards and offers hand it out.
struct ItemConfigAmount {
    const ItemConfig* ItemConfigData = nullptr;
    int32_t Count = 0;
    bool UseAsCurrency = false;
};

// Where an item stood and what it still held, so that a sale can be undone.
struct ItemLocationData {
    Int2 Coordinates;
    const ::ItemConfig* ItemConfig = nullptr;
    GridItemSaveData SaveData;
    static std::optional<ItemLocationData> Of(const GridItemPtr& item);
};

// Where an item appeared.
struct ItemWorldPosition {
    int32_t ItemId = 0;
    Vec2 Position;
};

// The tasks need these items; the status tells whether all of them are there.
struct ItemNeededEventData {
    ItemTaskReadyStatus TaskReadyStatus{};
    std::vector<int32_t> ItemIds;
};
