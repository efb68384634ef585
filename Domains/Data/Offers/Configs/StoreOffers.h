#pragma once
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Store/SimpleProduct.h"
#include "Domains/Data/Store/StoreEnums.h"

struct ProbabilityDataHours {
    float Hours = 0, Weight = 0;
    FIELDS(Hours, Weight)
    bool operator==(const ProbabilityDataHours&) const = default;
};

struct ProbabilityDataCount {
    uint32_t Count = 0;
    float Weight = 0;
    FIELDS(Count, Weight)
    bool operator==(const ProbabilityDataCount&) const = default;
};

// One of the specials that change daily.
struct LimitedTimeOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    int32_t OptionId = 0;
    Decimal UsdCost;
    std::optional<uint32_t> Coins, Gems, Energy;
    std::vector<ItemIdAmount> Items;
    std::string Title, Badge;

    FIELDS(OfferId, OfferName, OptionId, UsdCost, Coins, Gems, Energy, Items, Title, Badge)
    bool operator==(const LimitedTimeOfferSetting&) const = default;
    bool IsFirstTimeOffer() const { return IsFirstTimeOffer(OfferId, OptionId); }
    static bool IsFirstTimeOffer(int32_t offerId, int32_t optionId) { return offerId == 1 && optionId == 0; }
    SimpleProduct Product() const { return SimpleProduct::Option(OfferName, OptionId, UsdCost); }
};

struct LimitedTimeOffersConfiguration {
    std::vector<LimitedTimeOfferSetting> LimitedTimeOfferSettings;
    std::vector<ProbabilityDataHours> LimitedTimeProbabilities;      // how long a special stays
    std::vector<ProbabilityDataCount> LimitedTimeCountProbabilities; // how many there are at a time
    FIELDS(LimitedTimeOfferSettings, LimitedTimeProbabilities, LimitedTimeCountProbabilities)
    bool operator==(const LimitedTimeOffersConfiguration&) const = default;
};

// Energy for money, offered when it has run out.
struct InAppsOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    float OfferProbability = 0;
    Decimal UsdCost;
    uint32_t Energy = 0, Gems = 0;
    FIELDS(OfferId, OfferName, OfferProbability, UsdCost, Energy, Gems)
    bool operator==(const InAppsOfferSetting&) const = default;
    SimpleProduct Product() const { return SimpleProduct::Named(OfferName, UsdCost); }
};

struct InAppOffersConfiguration {
    std::vector<InAppsOfferSetting> InAppsOfferSettings;
    FIELDS(InAppsOfferSettings)
    bool operator==(const InAppOffersConfiguration&) const = default;
    const InAppsOfferSetting* ById(int32_t offerId) const { // nullptr: no such offer
        auto found = std::ranges::find(InAppsOfferSettings, offerId, &InAppsOfferSetting::OfferId);
        return found == InAppsOfferSettings.end() ? nullptr : &*found;
    }
};

struct EnergyRefillOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    int32_t Price = 0; // in gems
    int32_t EnergyReward = 0;
    FIELDS(OfferId, OfferName, Price, EnergyReward)
    bool operator==(const EnergyRefillOfferSetting&) const = default;
};

struct EnergyRefillOffers {
    std::optional<EnergyRefillOfferSetting> PremiumRefill, RvRefill, FreeRefill;
    FIELDS(PremiumRefill, RvRefill, FreeRefill)
    bool operator==(const EnergyRefillOffers&) const = default;
};

// What a video does for an empty case.
struct CaseRefillOfferSetting {
    bool FullRefill = false;
    int32_t TimeSkipSeconds = 0; // by how much a refill that isn't full shortens the wait
    FIELDS(FullRefill, TimeSkipSeconds)
    bool operator==(const CaseRefillOfferSetting&) const = default;
};

struct CaseRefillOffers {
    std::optional<CaseRefillOfferSetting> RvRefill; // none: a full refill
    FIELDS(RvRefill)
    bool operator==(const CaseRefillOffers&) const = default;
};

// A coupon: after some videos, the next purchase for money in the shop costs less, if it comes in time.
struct RvDiscountOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    int32_t LaunchDay = 0; // the offer starts when the player has played so many days
    OfferFrequencyType Frequency{};
    int32_t RvCap = 0; // how many videos the player has to watch
    int32_t DurationMinutes = 0;
    Decimal Discount; // 0.2 is 20 %
    bool Active = false;

    FIELDS(OfferId, OfferName, LaunchDay, Frequency, RvCap, DurationMinutes, Discount, Active)
    bool operator==(const RvDiscountOfferSetting&) const = default;
    int32_t DiscountPercentage() const { return int32_t((Discount * Decimal(100)).ToDouble()); }
    std::string DurationString() const { return TimeUtils::FormatMinutesToTimeString(float(DurationMinutes)); }
};

struct RvDiscountOffers {
    std::vector<RvDiscountOfferSetting> OfferSettings;
    FIELDS(OfferSettings)
    bool operator==(const RvDiscountOffers&) const = default;
};

// Time without ads.
struct RemoveAdsOfferSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    Decimal UsdCost;
    std::string PopupTitle, PopupText, RibbonText;
    std::optional<int32_t> DailyCap;              // how many times a day the offer opens
    std::optional<int32_t> InterstitialFrequency; // how many ads there are between two offers
    std::optional<int32_t> DurationHours;         // none or 0: for ever
    FIELDS(OfferId, OfferName, UsdCost, PopupTitle, PopupText, RibbonText, DailyCap, InterstitialFrequency,
           DurationHours)
    bool operator==(const RemoveAdsOfferSetting&) const = default;
    SimpleProduct Product() const { return SimpleProduct::Named(OfferName, UsdCost); }
};

struct RemoveAdsOffers {
    std::vector<RemoveAdsOfferSetting> OfferSettings;
    FIELDS(OfferSettings)
    bool operator==(const RemoveAdsOffers&) const = default;
};

// Replaces hours without ads for players who see no ads anyway.
struct NoAdsSubstituteSetting {
    int32_t NoAdsHours = 0;
    ItemCollectionGroupType ItemType{};
    int32_t Rank = 0;
    int32_t Amount = 0;
    FIELDS(NoAdsHours, ItemType, Rank, Amount)
    bool operator==(const NoAdsSubstituteSetting&) const = default;
};
