#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Popups/PopupData.h"

class EmptyCasePopupData : public PopupData {
public:
    explicit EmptyCasePopupData(std::shared_ptr<CaseGridItem> item) : Case(std::move(item)) {}
    std::shared_ptr<CaseGridItem> Case;
};

// What a goody bag may hold.
class GoodyBagDetailsPopupData : public PopupData {
public:
    GoodyBagDetailsPopupData(std::vector<ItemIdAmount> items, int32_t backgroundID, int32_t thingsCount)
        : Items(std::move(items)), BackgroundID(backgroundID), ThingsCount(thingsCount) {}
    std::vector<ItemIdAmount> Items;
    int32_t BackgroundID;                           // the store offer whose pictures are shown
    int32_t ThingsCount;                            // how many things come out of the bag
    std::function<void()> GoodyBagPurchaseCallback; // buys the bag; only set when the store opens the popup
};

class ItemDetailsPopupData : public PopupData {
public:
    explicit ItemDetailsPopupData(int32_t itemId) : ItemId(itemId) {}
    int32_t ItemId; // the popup shows its whole collection
};
