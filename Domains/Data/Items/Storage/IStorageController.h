#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Items/Storage/WardrobeSlotSetting.h"

// The wardrobe. Things from the board are kept there unchanged, and coins buy more places.
class IStorageController {
public:
    virtual ~IStorageController() = default;
    virtual bool PutInsideStorage(const GridItemPtr& item) = 0; // false if the thing stays on the board
    // Puts the thing on that cell, or on any free one. Null if the board is full or the thing has already left the
    // wardrobe.
    virtual GridItemPtr TryRestoreGridItemFromStorage(const StorageSaveData& stored, std::optional<Int2> cell = {}) = 0;
    // Merges the thing with an equal one on the board. Null if they aren't equal.
    virtual GridItemPtr TryMergeStorageItemWith(const StorageSaveData& stored, const GridItemPtr& item) = 0;
    // The two things change places. Null if the one on the board can't be stored.
    virtual GridItemPtr TrySwapStorageWithGridItemAt(const StorageSaveData& stored, const GridItemPtr& item) = 0;

    // The price rises with the number of bought places.
    virtual uint32_t PriceOf(const WardrobeSlotSetting& offer) const = 0;
    virtual bool TryBuy(const WardrobeSlotSetting& offer) = 0; // false if there are too few coins
};

// The wardrobe's button on the board. It is locked until its episode.
class IStorageDoor {
public:
    virtual ~IStorageDoor() = default;
    virtual bool IsLocked() const = 0;
};
