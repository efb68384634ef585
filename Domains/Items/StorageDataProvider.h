#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"

// The wardrobe. It is saved with the board.
class StorageDataProvider : public Service, public IStorageDataProvider, public ISavedDataLoader<BoardSaveData> {
public:
    void LoadSavedData(BoardSaveData& record) override;

    int32_t MaxStorageCapacity() const override { return _record->MaxStorageCapacity; }
    void SetMaxStorageCapacity(int32_t capacity) override { _record->SetStorageCapacity(capacity); }
    int32_t ItemsInStorage() const override { return int32_t(_record->StorageItems.size()); }
    const std::vector<StorageSaveData>& StorageItems() const override { return _record->StorageItems; }
    void AddStorageItem(const StorageSaveData& item) override;
    bool RemoveStorageItem(const StorageSaveData& item) override;
    std::vector<int32_t> LogAndDeleteAllStoredItems() override;

private:
    BoardSaveData* _record = nullptr;
    int32_t _lastStorageKey = 0;
    Inject<IWardrobeConfiguration> _wardrobeConfiguration;
};
