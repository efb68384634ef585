#pragma once
#include "Domains/Data/Items/ItemPopups.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Store/IStoreDataProvider.h"

struct SpawningItemConfig;

// For views that open the details of an item. New details replace open ones.
class IItemInfoDisplay {
protected:
    static void CloseAllDetailsPopup(IPopupManager& popupManager);
    static void ShowItemInfo(IPopupManager& popupManager, int32_t itemId);
    static void ShowGoodyBagInfo(IPopupManager& popupManager, std::shared_ptr<GoodyBagDetailsPopupData> bag);
    static void ShowGoodyBagInfo(IPopupManager& popupManager, const IStoreDataProvider& store,
                                 const SpawningItemConfig& bag);
    // Null if the bag is empty.
    static std::shared_ptr<GoodyBagDetailsPopupData> DetailsOf(const SpawningItemConfig& bag,
                                                               const IStoreDataProvider& store);
};
