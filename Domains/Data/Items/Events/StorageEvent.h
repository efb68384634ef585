#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/BoardSaveData.h"

// Nothing fires StorageGetItem, StorageAddItemToStorage, StorageBarInit and the three StorageBarItem... events yet.
ENUM(StorageEvent, StorageItemAdded = 0, StorageGetItem = 1, StorageUpdate = 2, StorageAddItemToStorage = 3,
     StorageRemoveItemFromStorage = 4, StorageBarInit = 5, StorageAnimateTitle = 6, StorageBarItemDragStart = 7,
     StorageBarItemDragged = 8, StorageBarItemDragEnded = 9, StorageDoorToggle = 10, StorageFull = 11)

template <> struct Carried<StorageEvent::StorageItemAdded> : With<int32_t> {}; // the item's ID
template <> struct Carried<StorageEvent::StorageRemoveItemFromStorage> : With<StorageSaveData> {};
template <> struct Carried<StorageEvent::StorageDoorToggle> : With<bool> {}; // a dragged item is over the wardrobe
using StorageObserver = Observer<StorageEvent>;
