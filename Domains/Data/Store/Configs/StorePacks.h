/*
 * Describes the bundles and currency packs that are sold for money, and the packs that a video
 * pays for. Rows with a UsdCost build their SimpleProduct from name and price on each call, so
 * OfferName is more than a label. Video rows have no price and refer to another pack by name.
 */
#pragma once
#include "Domains/Data/Store/SimpleProduct.h"

struct StoreBundleSettings {
    int32_t OfferId = 0;
    std::string OfferName;
    Decimal UsdCost;
    std::optional<uint32_t> Coins, Gems;
    std::vector<ItemIdAmount> Items;
    FIELDS(OfferId, OfferName, UsdCost, Coins, Gems, Items)
    bool operator==(const StoreBundleSettings&) const = default;
    SimpleProduct Product() const { return SimpleProduct::Named(OfferName, UsdCost); }
};

struct StoreBundlesConfiguration {
    std::vector<StoreBundleSettings> BundleSettings; // in the order of the shop
    FIELDS(BundleSettings)
    bool operator==(const StoreBundlesConfiguration&) const = default;
};

// A pack of coins or of gems.
struct CurrencyOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    Decimal UsdCost;
    // The row doesn't say which currency this is; the list that holds it does. A Reward of 100
    // means coins in CoinsOfferSettings and gems in GemsOfferSettings.
    uint32_t Reward = 0;
    FIELDS(OfferId, OfferName, UsdCost, Reward)
    bool operator==(const CurrencyOfferSetting&) const = default;
    SimpleProduct Product() const { return SimpleProduct::Named(OfferName, UsdCost); }
};

// Replaces a pack of gems while a video is available.
struct RVCurrencyOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    // The link is by name, not by OfferId, so renaming the pack means changing this too.
    std::string OfferOverride; // the name of the replaced pack
    uint32_t CoinsReward = 0, GemsReward = 0;
    std::optional<int32_t> DailyCap;
    FIELDS(OfferId, OfferName, OfferOverride, CoinsReward, GemsReward, DailyCap)
    bool operator==(const RVCurrencyOfferSetting&) const = default;
};

struct CurrencyPacksConfiguration {
    std::vector<CurrencyOfferSetting> CoinsOfferSettings, GemsOfferSettings;
    std::vector<RVCurrencyOfferSetting> RvOfferSettings;
    FIELDS(CoinsOfferSettings, GemsOfferSettings, RvOfferSettings)
    bool operator==(const CurrencyPacksConfiguration&) const = default;
};
