#pragma once
#include "Domains/Data/Items/BoardSaveData.h"
#include "Domains/Data/Popups/PopupData.h"

struct ItemConfig;
class IStorageState;

// One stored item, for the place in the wardrobe that shows it.
struct StorageItemAddData {
    const ::ItemConfig* ItemConfig = nullptr;
    ::StorageSaveData StorageSaveData;
};

class StoragePopupData : public PopupData {
public:
    explicit StoragePopupData(IStorageState& storage) : StorageStateManager(&storage) {}
    IStorageState* StorageStateManager; // the popup shows and changes it
};
