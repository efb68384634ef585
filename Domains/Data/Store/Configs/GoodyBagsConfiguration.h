#pragma once
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Store/SimpleProduct.h"

// One thing that a goody bag may hold.
struct GoodyBagSetting {
    int32_t OfferId = 0; // the bag's id
    std::string OfferName;
    int32_t OptionId = 0;
    float OptionProbability = 0; // its weight in the draw
    float TotalProbability = 0;  // the chance that players read
    ::ItemDepartmentType ItemDepartmentType{};
    ItemCollectionGroupType ItemType{};
    int32_t ItemRank = 0;
    FIELDS(OfferId, OfferName, OptionId, OptionProbability, TotalProbability, ItemDepartmentType, ItemType, ItemRank)
    bool operator==(const GoodyBagSetting&) const = default;
};

struct GoodyBagOfferPricingSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    Decimal UsdCost; // 0: not sold for money
    std::optional<uint32_t> CoinsCost;
    FIELDS(OfferId, OfferName, UsdCost, CoinsCost)
    bool operator==(const GoodyBagOfferPricingSetting&) const = default;
    SimpleProduct Product() const { return SimpleProduct::Named(OfferName, UsdCost); }
};

struct JokerGoodyBagInfoSetting {
    int32_t OptionId = 0;
    float OptionProbability = 0, TotalProbability = 0;
    int32_t ItemId = 0;
    FIELDS(OptionId, OptionProbability, TotalProbability, ItemId)
    bool operator==(const JokerGoodyBagInfoSetting&) const = default;
};

struct GoodyBagsConfiguration {
    std::vector<GoodyBagSetting> GoodyBagOfferSettings;
    std::vector<GoodyBagOfferPricingSetting> GoodyBagOfferPricingSettings;
    std::vector<JokerGoodyBagInfoSetting> JokerGoodyBagInfoSettings;
    FIELDS(GoodyBagOfferSettings, GoodyBagOfferPricingSettings, JokerGoodyBagInfoSettings)
    bool operator==(const GoodyBagsConfiguration&) const = default;

    // Returns them in the order of the sheet. Empty: there is no such bag.
    std::vector<const GoodyBagSetting*> OptionsOf(int32_t offerId) const {
        std::vector<const GoodyBagSetting*> options;
        for (auto& option : GoodyBagOfferSettings)
            if (option.OfferId == offerId) options.push_back(&option);
        return options;
    }
    // Returns the first match. Nullptr: the bag has no price.
    const GoodyBagOfferPricingSetting* PriceOf(int32_t offerId) const {
        return FindBy(GoodyBagOfferPricingSettings, &GoodyBagOfferPricingSetting::OfferId, offerId);
    }
};
