#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Offers/Configs/OfferConfigs.h"
#include "Domains/Data/Offers/OfferSaveData.h"

// An offer of either kind with one of its triggers. An offer with several triggers has an entry for each.
struct OfferConfig {
    int32_t OfferId = 0;
    std::string OfferName, OfferTitle;
    OfferTriggerType TriggerType{};
    std::optional<int32_t> TriggerId; // the episode or sketch that the offer starts with
    OfferTriggerFrequencyType TriggerFrequency{};
    std::optional<int32_t> TriggerFrequencyValue;
    int32_t ExpirationCycleDays = 0; // 0: no end
    bool IsActive = false;
    bool IsLobbyEnabled = true; // true: the offer has a reminder icon
    bool IsStartedPack = false;
    bool ShowsTime = true; // true: a countdown shows when the offer ends
    int32_t PurchaseLimit = 0;
    std::optional<int32_t> DependencyOfferId;
    std::string BadgeTextColor, BadgeStrokeColor;

    static OfferConfig Of(const PapConfig& config);
    static OfferConfig Of(const PersonalOfferConfig& config);
    bool CanOpen(const OfferSaveData& saved) const; // false: not any more, or not again today
};

// One size of an offer.
struct OfferOptionSetting {
    OfferOption Option;
    SimpleProduct Product;
    std::string BadgeText;
    ItemRewards Rewards;

    static OfferOptionSetting Of(const auto& setting) {
        OfferOptionSetting option{{setting.OfferId, setting.OptionId}, setting.Product(), {}, setting.Rewards()};
        if constexpr (requires { setting.BadgeText; }) option.BadgeText = setting.BadgeText;
        return option;
    }
};

// A moment at which offers may open.
struct OfferTrigger {
    OfferTriggerType Type{};
    std::optional<int32_t> Value; // the episode, the sketch, or the collection that has run out
    int32_t Episode = 0;          // the player's current episode
    bool OwnsFirstSketch = false; // whether the player has the sketch that the offer starts with

    // Whether the offer opens now. Also updates the counters in the offer's record.
    bool Brings(const OfferConfig& offer, OfferSaveData& saved) const;

private:
    std::optional<int32_t> StepsFrom(const OfferConfig& offer, OfferSaveData& saved) const;
};
