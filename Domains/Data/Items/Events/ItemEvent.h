#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/ItemValues.h"

// What happens to items, told to everybody. Whoever needs the view of an item asks the board view for it.
ENUM(ItemEvent, ItemInstanceAdded = 0, ItemTap = 1, ItemMerged = 2, ItemUnmerge = 3, ItemMoved = 4, ItemNeededGroup = 5,
     ItemSold = 6, ItemSoldUndo = 7, ItemGiftAdded = 8, ItemGiftsEmpty = 9, ItemCaseTap = 10, ItemSpawned = 11,
     ItemCaseBoosted = 12, ItemCaseSkippedRefill = 13, ItemCaseOutOfItems = 14, ItemCaseCharged = 15,
     ItemsTidyUpRequest = 16, ItemsReorganized = 17, ItemBoosterActivated = 18)

template <> struct Carried<ItemEvent::ItemInstanceAdded> : With<GridItemPtr> {}; // its view stands on the board
template <> struct Carried<ItemEvent::ItemTap> : With<GridItemPtr> {};           // selected; null: nothing is
template <> struct Carried<ItemEvent::ItemMerged> : With<GridItemPtr> {};        // the result, shown for two frames
template <> struct Carried<ItemEvent::ItemUnmerge> : With<GridItemPtr> {};       // please split it
template <> struct Carried<ItemEvent::ItemMoved> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemNeededGroup> : With<ItemNeededEventData> {};
template <> struct Carried<ItemEvent::ItemSold> : With<GridItemPtr> {};          // please sell it
template <> struct Carried<ItemEvent::ItemSoldUndo> : With<ItemLocationData> {}; // please take it back
template <> struct Carried<ItemEvent::ItemGiftAdded> : With<int32_t> {};         // item id: one gift for the queue
template <> struct Carried<ItemEvent::ItemCaseTap> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemSpawned> : With<const ItemConfig*> {}; // came out of a case, pack or bag
template <> struct Carried<ItemEvent::ItemCaseOutOfItems> : With<GridItemPtr> {};
template <> struct Carried<ItemEvent::ItemBoosterActivated> : With<GridItemPtr> {};
using ItemObserver = Observer<ItemEvent>;
