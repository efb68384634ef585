#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Popups/PopupData.h"

class EmptyCasePopupData : public PopupData {
public:
    explicit EmptyCasePopupData(std::shared_ptr<CaseGridItem> item) : Case(std::move(item)) {}
    std::shared_ptr<CaseGridItem> Case;
};

class ItemDetailsPopupData : public PopupData {
public:
    explicit ItemDetailsPopupData(int32_t itemId) : ItemId(itemId) {}
    int32_t ItemId; // its whole collection is shown
};
