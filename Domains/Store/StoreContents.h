#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Data/Store/IStoreDataProvider.h"
#include "Domains/Store/StoreDataProvider.h"

// Knows what each product of the shop contains.
class StoreContents : public Service, public IPurchaseContents {
public:
    static constexpr size_t ThingsInABag = 6; // bags on the board have their own numbers
    std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string& productId) override;
    bool HasMet(const ItemIdAmount& thing) const; // true if the player knows its collection
    // What a goody bag may hold, with the chances in percent. The list stays the same until the game ends.
    const std::vector<ItemIdAmount>& GoodyBagItems(int32_t offerId);
    std::vector<ItemRewardData> DrawGoodyBag(int32_t offerId); // empty: the bag has too few
    static std::vector<ItemRewardData> ContentOf(const auto& setting) {
        return Content(setting.Coins, setting.Gems, {}, setting.Items);
    }
    static std::vector<ItemRewardData> ContentOf(const LimitedTimeOfferSetting& setting) {
        return Content(setting.Coins, setting.Gems, setting.Energy, setting.Items);
    }

private:
    static std::vector<ItemRewardData> Content(std::optional<uint32_t> coins, std::optional<uint32_t> gems,
                                               std::optional<uint32_t> energy, const std::vector<ItemIdAmount>& items);
    void LeaveOutUnmet(std::vector<ItemIdAmount>& bag) const;
    std::map<int32_t, std::vector<ItemIdAmount>> _goodyBagItems;
    Inject<StoreDataProvider> _store;
    Inject<IStoreDataProvider> _bags;
    Inject<IItemsDataProvider> _items;
};
