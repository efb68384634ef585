#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Items/Storage/WardrobeSlotSetting.h"

// The wardrobe: things go in from the board and come back as they were, and coins buy more places.
class IStorageController {
public:
    virtual ~IStorageController() = default;
    virtual bool PutInsideStorage(const GridItemPtr& item) = 0; // false: it stays on the board
    // To that cell or to any free one. Null: the board is full, or the thing has left the wardrobe.
    virtual GridItemPtr TryRestoreGridItemFromStorage(const StorageSaveData& stored, std::optional<Int2> cell = {}) = 0;
    // With an equal thing on the board, which rises a rank; null: they are not equal.
    virtual GridItemPtr TryMergeStorageItemWith(const StorageSaveData& stored, const GridItemPtr& item) = 0;
    // The two change places; null: the board's thing can't be stored.
    virtual GridItemPtr TrySwapStorageWithGridItemAt(const StorageSaveData& stored, const GridItemPtr& item) = 0;

    virtual uint32_t PriceOf(const WardrobeSlotSetting& offer) const = 0; // rises with the places already bought
    virtual bool TryBuy(const WardrobeSlotSetting& offer) = 0;            // false: too few coins
};

// Stands on the board for the wardrobe: whether it is open yet.
class IStorageDoor {
public:
    virtual ~IStorageDoor() = default;
    virtual bool IsLocked() const = 0;
};
