#pragma once
#include "Domains/Data/Items/BoardSaveData.h"

class IStorageCapacity {
public:
    virtual ~IStorageCapacity() = default;
    virtual int32_t MaxStorageCapacity() const = 0; // how many places the player owns
    virtual void SetMaxStorageCapacity(int32_t capacity) = 0;
    virtual int32_t ItemsInStorage() const = 0;
    int32_t AvailableStorage() const { return MaxStorageCapacity() - ItemsInStorage(); }
};

// The items in the wardrobe, oldest first.
class IStorageDataProvider : public IStorageCapacity {
public:
    // Changes with every call below, so keep copies: they have the key.
    virtual const std::vector<StorageSaveData>& StorageItems() const = 0;
    virtual void AddStorageItem(const StorageSaveData& item) = 0; // gives the copy a key
    // Finds it by its key; false if it has already left.
    virtual bool RemoveStorageItem(const StorageSaveData& item) = 0;
    virtual std::vector<int32_t> LogAndDeleteAllStoredItems() = 0; // returns the ids of the deleted items
};
