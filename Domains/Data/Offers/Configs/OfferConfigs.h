#pragma once
#include "Domains/Data/Items/ItemRewards.h"
#include "Domains/Data/Store/SimpleProduct.h"

ENUM(OfferType, None AS("none"), Personal AS("po"), Pap AS("pap"))

// What makes an offer appear.
ENUM(OfferTriggerType, EpisodeStart AS("episode_id"), SketchBought AS("sketch_id"), AppLaunch AS("launch"),
     OutOfCoins AS("ooc"), OutOfEnergy AS("ooe"), OutOfGems AS("oog"), OutOfItems AS("ooi"), OutOfSketches AS("oos"),
     RewardCalendarClosed AS("rc"), StoreClosed AS("store_closed"))

ENUM(OfferTriggerFrequencyType, OnceLifetime AS("once"), OnceDaily AS("once_daily"),
     EveryXSketches AS("every_x_sketches"), EveryXEpisodes AS("every_x_eps"), EveryXOutOf AS("every_x_oox"),
     EveryTime AS("every_time"))

// One size of an offer.
struct OfferOption {
    int32_t OfferId = 0;
    int32_t OptionId = 0;
    auto operator<=>(const OfferOption&) const = default;
};

// An offer that the game makes to a player at a certain moment. The smallest option comes first.
struct PersonalOfferConfig {
    int32_t OfferId = 0;
    std::string OfferName;
    std::string OfferTitle;
    OfferTriggerType TriggerType{};
    std::optional<int32_t> TriggerId; // the episode or sketch that the offer starts with
    OfferTriggerFrequencyType TriggerFrequency{};
    std::optional<int32_t> TriggerFrequencyValue; // the X in the frequency's name
    bool IsActive = false;
    std::string OfferLobbyTitle;
    int32_t ExpirationCycleDays = 0;          // 0: no end
    int32_t PurchaseLimit = 0;                // 0: none
    std::optional<int32_t> DependencyOfferId; // an offer that must have been bought before
    bool LobbyActive = false;                 // true: the offer has a reminder icon
    std::string BadgeTextColor, BadgeStrokeColor;

    FIELDS(OfferId, OfferName, OfferTitle, TriggerType, TriggerId, TriggerFrequency, TriggerFrequencyValue, IsActive,
           OfferLobbyTitle, ExpirationCycleDays, PurchaseLimit, DependencyOfferId, LobbyActive, BadgeTextColor,
           BadgeStrokeColor)
    bool operator==(const PersonalOfferConfig&) const = default;
    bool IsStartedPack() const { return OfferId == 1; }
    bool IsLobbyEnabled() const { return LobbyActive; }
};

struct PersonalOfferOptionsSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    int32_t OptionId = 0;
    Decimal UsdCost;
    std::optional<int32_t> NoAdsHours, Coins, Energy, Gems;
    std::string BadgeText;
    std::vector<ItemCollectionRankAmount> ItemRewards;

    FIELDS(OfferId, OfferName, OptionId, UsdCost, NoAdsHours, Coins, Energy, Gems, BadgeText, ItemRewards)
    bool operator==(const PersonalOfferOptionsSetting&) const = default;
    bool IsStartedPack() const { return OfferId == 1; }
    SimpleProduct Product() const { return SimpleProduct::Option(OfferName, OptionId, UsdCost); }
    ::ItemRewards Rewards() const {
        return {
            .CollectionRanks = ItemRewards, .Coins = Coins, .Gems = Gems, .Energy = Energy, .NoAdsHours = NoAdsHours};
    }
};

struct PersonalOffersConfigurationData {
    std::vector<PersonalOfferConfig> PersonalOffersSettings;
    std::vector<PersonalOfferOptionsSetting> PersonalOfferOptions;
    FIELDS(PersonalOffersSettings, PersonalOfferOptions)
    bool operator==(const PersonalOffersConfigurationData&) const = default;
};

// An offer from which the player picks three things.
struct PapConfig {
    int32_t OfferId = 0;
    std::string OfferName;
    OfferTriggerType TriggerType{};
    std::optional<int32_t> TriggerId;
    OfferTriggerFrequencyType TriggerFrequency{};
    std::optional<int32_t> TriggerFrequencyValue;
    int32_t ExpirationCycleDays = 0;
    bool IsActive = false;

    FIELDS(OfferId AS("of_id"), OfferName AS("of_n"), TriggerType AS("tt"), TriggerId AS("tid"),
           TriggerFrequency AS("tf"), TriggerFrequencyValue AS("tfv"), ExpirationCycleDays AS("c_days"),
           IsActive AS("on"))
    bool operator==(const PapConfig&) const = default;
    bool IsLobbyEnabled() const { return true; }
};

struct PapOptionsSetting {
    int32_t OfferId = 0;
    std::string OfferName;
    int32_t OptionId = 0;
    Decimal UsdCost;
    std::optional<int32_t> NoAdsHours, Coins, Energy, Gems;
    std::vector<ItemTypeRankAmount> ItemRewards;

    FIELDS(OfferId AS("of_id"), OfferName AS("of_n"), OptionId AS("op_id"), UsdCost AS("usd"), NoAdsHours AS("no_ads"),
           Coins AS("c"), Energy AS("e"), Gems AS("g"), ItemRewards AS("rew"))
    bool operator==(const PapOptionsSetting&) const = default;
    SimpleProduct Product() const { return SimpleProduct::Option(OfferName, OptionId, UsdCost); }
    ::ItemRewards Rewards() const {
        return {.TypeRanks = ItemRewards, .Coins = Coins, .Gems = Gems, .Energy = Energy, .NoAdsHours = NoAdsHours};
    }
};

struct PapConfigurationsData {
    std::vector<PapConfig> PapSettings;
    std::vector<PapOptionsSetting> PapOptions;
    FIELDS(PapSettings, PapOptions)
    bool operator==(const PapConfigurationsData&) const = default;
};
