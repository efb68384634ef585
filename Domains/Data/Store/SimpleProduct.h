#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/ItemRewards.h"
#include "Domains/Data/Items/ItemValues.h"

// A product that costs real money. The platform's shop knows it by the same id.
struct SimpleProduct {
    std::string ProductId;
    Decimal UsdCost;
    std::string ProductTitle;
    static constexpr const char* InStore = "iap_reward";
    RewardSource Source = InStore; // of the currencies in this product

    // Titled by its id: gems_pouch is "gems pouch".
    static SimpleProduct Named(std::string id, Decimal usdCost) {
        std::string title = id;
        std::ranges::replace(title, '_', ' ');
        return {std::move(id), usdCost, std::move(title)};
    }
    // One option of an offer: starter_set_2, titled by the offer.
    static SimpleProduct Option(const std::string& offerName, int32_t optionId, Decimal usdCost) {
        auto product = Named(offerName, usdCost);
        product.ProductId += "_" + std::to_string(optionId);
        return product;
    }
    bool operator==(const SimpleProduct&) const = default;
};

struct StoreUtils {
    struct OfferData {
        std::string OfferName;
        std::optional<int32_t> OptionId;
        bool operator==(const OfferData&) const = default;
    };
    // Offer and option of a product id. Without a number after the last underscore, the whole id is the name.
    static OfferData ParseOfferData(const std::string& productId) {
        auto underscore = productId.rfind('_');
        int32_t option;
        if (underscore != productId.npos && IntegerFromText(std::string_view(productId).substr(underscore + 1), option))
            return {productId.substr(0, underscore), option};
        return {productId, {}};
    }
    static ItemRewardData ToItemRewardData(const ItemIdAmount& item) { return {item.ItemId, item.Amount, false}; }
    static ItemRewardData ToItemRewardData(const ItemConfigAmount& item) {
        return {item.ItemConfigData->ID, item.Count, item.UseAsCurrency};
    }
    static ItemIdAmount ToItemIdAmount(const ItemRewardData& reward) { return {reward.ItemId, reward.Amount}; }
};
