#pragma once
#include "Domains/Data/Items/BoardSaveData.h"

class IStorageCapacity {
public:
    virtual ~IStorageCapacity() = default;
    virtual int32_t MaxStorageCapacity() const = 0; // places that the player owns
    virtual void SetMaxStorageCapacity(int32_t capacity) = 0;
    virtual int32_t ItemsInStorage() const = 0;
    int32_t AvailableStorage() const { return MaxStorageCapacity() - ItemsInStorage(); }
};

// The items in the wardrobe, oldest first.
class IStorageDataProvider : public IStorageCapacity {
public:
    virtual const std::vector<StorageSaveData>&
    StorageItems() const = 0; // changes with every call below, so keep copies: they have the key
    virtual void AddStorageItem(const StorageSaveData& item) = 0; // gives the copy a key
    virtual bool
    RemoveStorageItem(const StorageSaveData& item) = 0;            // finds it by its key; false if it has already left
    virtual std::vector<int32_t> LogAndDeleteAllStoredItems() = 0; // their ids
};
