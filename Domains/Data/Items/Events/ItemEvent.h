#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/ItemValues.h"

// Events about items, for all features. To find the view of an item, use IGridViewDataProvider::GetViewFor. Nothing
// fires ItemCaseCharged yet.
ENUM(ItemEvent, ItemInstanceAdded = 0, ItemTap = 1, ItemMerged = 2, ItemUnmerge = 3, ItemMoved = 4, ItemNeededGroup = 5,
     ItemSold = 6, ItemSoldUndo = 7, ItemGiftAdded = 8, ItemGiftsEmpty = 9, ItemCaseTap = 10, ItemSpawned = 11,
     ItemCaseBoosted = 12, ItemCaseSkippedRefill = 13, ItemCaseOutOfItems = 14, ItemCaseCharged = 15,
     ItemsTidyUpRequest = 16, ItemsReorganized = 17, ItemBoosterActivated = 18)

// Fires when the item's view is on the board.
template <> struct Carried<ItemEvent::ItemInstanceAdded> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemTap> : With<GridItemPtr> {}; // the selected item; null: none
// The result, two frames after its view has appeared.
template <> struct Carried<ItemEvent::ItemMerged> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemUnmerge> : With<GridItemPtr> {}; // a request to split it
template <> struct Carried<ItemEvent::ItemMoved> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemNeededGroup> : With<ItemNeededEventData> {};
template <> struct Carried<ItemEvent::ItemSold> : With<GridItemPtr> {};          // a request to sell it
template <> struct Carried<ItemEvent::ItemSoldUndo> : With<ItemLocationData> {}; // a request to undo a sale
template <> struct Carried<ItemEvent::ItemGiftAdded> : With<int32_t> {};         // item id: one gift for the queue
template <> struct Carried<ItemEvent::ItemCaseTap> : With<GridItemPtr> {};
// The item came out of a case, pack or bag.
template <> struct Carried<ItemEvent::ItemSpawned> : With<const ItemConfig*> {};
template <> struct Carried<ItemEvent::ItemCaseOutOfItems> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemBoosterActivated> : With<GridItemPtr> {};
using ItemObserver = Observer<ItemEvent>;
