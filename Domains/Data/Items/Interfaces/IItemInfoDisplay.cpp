/*
 * Opens the details of an item or a goody bag in place of details that are already open. Both ways
 * close the open ones first and then present their own popup. A bag's contents are looked up
 * before anything closes.
 */
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Configs/SpecialItemIds.h"

void IItemInfoDisplay::CloseAllDetailsPopup(IPopupManager& popupManager) {
    // Chosen by name: a popup type with "Details" in its name is closed here, so naming a new type
    // decides whether it takes part.
    for (auto type : EnumUtils<PopupType>::GetEnumValuesContainingString("Details"))
        if (popupManager.IsPresentingPopupOfType(type)) popupManager.ClosePopup(type);
}

void IItemInfoDisplay::ShowItemInfo(IPopupManager& popupManager, int32_t itemId) {
    CloseAllDetailsPopup(popupManager);
    popupManager.PresentPopup(PopupType::ItemDetails, std::make_shared<ItemDetailsPopupData>(itemId), -1,
                              PopupPresentationMode::Additive);
}

void IItemInfoDisplay::ShowGoodyBagInfo(IPopupManager& popupManager, std::shared_ptr<GoodyBagDetailsPopupData> bag) {
    CloseAllDetailsPopup(popupManager);
    popupManager.PresentPopup(PopupType::GoodyBagDetails, std::move(bag), -1, PopupPresentationMode::Additive);
}

std::shared_ptr<GoodyBagDetailsPopupData> IItemInfoDisplay::DetailsOf(const SpawningItemConfig& bag,
                                                                      const IStoreDataProvider& store) {
    if (bag.CaseSpawnData.empty()) return nullptr;
    // Only the first entry's ID is read, and it serves as the store offer.
    int32_t offer = bag.CaseSpawnData.front().ID;
    bool isJoker = offer == SpecialItemIds::GoodyBagJokerOfferID;
    auto items = isJoker ? store.JokerGoodyBagItemIDCounts() : store.GetItemCountsFromGoodyBags(offer);
    return std::make_shared<GoodyBagDetailsPopupData>(std::move(items), offer, bag.ItemOutput);
}

void IItemInfoDisplay::ShowGoodyBagInfo(IPopupManager& popupManager, const IStoreDataProvider& store,
                                        const SpawningItemConfig& bag) {
    // An empty bag gives null, and then the popups that are open stay open.
    if (auto details = DetailsOf(bag, store)) ShowGoodyBagInfo(popupManager, std::move(details));
}
