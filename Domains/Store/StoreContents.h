#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Store/StoreDataProvider.h"

// What each product of the shop gives.
class StoreContents : public Service, public IPurchaseContents {
public:
    std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string& productId) override;
    std::vector<ItemRewardData> DrawGoodyBag(int32_t offerId) const; // six different things, by the chances shown
    static std::vector<ItemRewardData> ContentOf(const auto& setting) {
        return Content(setting.Coins, setting.Gems, {}, setting.Items);
    }
    static std::vector<ItemRewardData> ContentOf(const LimitedTimeOfferSetting& setting) {
        return Content(setting.Coins, setting.Gems, setting.Energy, setting.Items);
    }

private:
    static std::vector<ItemRewardData> Content(std::optional<uint32_t> coins, std::optional<uint32_t> gems,
                                               std::optional<uint32_t> energy, const std::vector<ItemIdAmount>& items);
    Inject<StoreDataProvider> _store;
    Inject<IItemsDataProvider> _items;
};
