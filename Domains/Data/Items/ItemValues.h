#pragma once
#include "Domains/Data/Items/BoardSaveData.h"

struct ItemConfig;
class BaseGridItem;
// Shared, because an item that has left the board may still slide into a merge.
using GridItemPtr = std::shared_ptr<BaseGridItem>;

// A number of equal items in a reward or an offer.
struct ItemConfigAmount {
    const ItemConfig* ItemConfigData = nullptr;
    int32_t Count = 0;
    bool UseAsCurrency = false;
};

// The cell of a sold item and what it still held, so that the sale can be undone.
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

// Items that a task needs, and whether all of them are there.
struct ItemNeededEventData {
    ItemTaskReadyStatus TaskReadyStatus{};
    std::vector<int32_t> ItemIds;
};
