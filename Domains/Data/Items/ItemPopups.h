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
    GoodyBagDetailsPopupData(std::vector<ItemIdAmount> items, int32_t backgroundID, bool isJoker)
        : Items(std::move(items)), BackgroundID(backgroundID), IsJoker(isJoker) {}
    std::vector<ItemIdAmount> Items;
    int32_t BackgroundID; // an offer of the store: its pictures are shown
    bool IsJoker;
    std::function<void()> GoodyBagPurchaseCallback; // where the store shows it: buys one
};

class ItemDetailsPopupData : public PopupData {
public:
    explicit ItemDetailsPopupData(int32_t itemId) : ItemId(itemId) {}
    int32_t ItemId; // its whole collection is shown
};
