#include "Domains/Items/StorageDataProvider.h"
#include "engine/core/Log.h"

void StorageDataProvider::LoadSavedData(BoardSaveData& record) {
    _record = &record;
    for (auto& stored : record.StorageItems) stored.StorageKey = ++_lastStorageKey;
    if (record.MaxStorageCapacity == 0 && _wardrobeConfiguration->MaxWardrobeSlots() > 0)
        record.SetStorageCapacity(_wardrobeConfiguration->MaxWardrobeSlots());
    if (ItemsInStorage() > MaxStorageCapacity()) // they stay until the player takes them out
        LogWarning(
            Format("The wardrobe has %d items but only %d places", int(ItemsInStorage()), int(MaxStorageCapacity())),
            "StorageDataProvider");
}

void StorageDataProvider::AddStorageItem(const StorageSaveData& item) {
    _record->StorageItems.push_back(item);
    _record->StorageItems.back().StorageKey = ++_lastStorageKey;
}

bool StorageDataProvider::RemoveStorageItem(const StorageSaveData& item) {
    return std::erase_if(_record->StorageItems,
                         [key = item.StorageKey](auto& stored) { return stored.StorageKey == key; }) > 0;
}

std::vector<int32_t> StorageDataProvider::LogAndDeleteAllStoredItems() {
    std::vector<int32_t> ids;
    for (auto& item : std::exchange(_record->StorageItems, {})) ids.push_back(item.ID);
    return ids;
}
