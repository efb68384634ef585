#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Offers/Configs/OfferConfigs.h"
#include "Domains/Data/Offers/OfferSaveData.h"

// An offer of either kind, and one of the moments that may bring it. An offer with several is listed for each.
struct OfferConfig {
    int32_t OfferId = 0;
    std::string OfferName, OfferTitle;
    OfferTriggerType TriggerType{};
    std::optional<int32_t> TriggerId; // the episode or sketch that it begins with
    OfferTriggerFrequencyType TriggerFrequency{};
    std::optional<int32_t> TriggerFrequencyValue;
    int32_t ExpirationCycleDays = 0; // 0: no end
    bool IsActive = false;
    bool IsLobbyEnabled = true; // has a reminder icon
    bool IsStartedPack = false;
    bool ShowsTime = true; // a countdown, if there is an end
    int32_t PurchaseLimit = 0;
    std::optional<int32_t> DependencyOfferId;
    std::string BadgeTextColor, BadgeStrokeColor;

    static OfferConfig Of(const PapConfig& config);
    static OfferConfig Of(const PersonalOfferConfig& config);
};

// One size of it.
struct OfferOptionSetting {
    OfferOption Option;
    SimpleProduct Product;
    std::string BadgeText;
    ItemRewards Rewards;

    static OfferOptionSetting Of(const auto& setting) {
        OfferOptionSetting option{{setting.OfferId, setting.OptionId}, setting.Product(), {}, ItemRewards::Of(setting)};
        if constexpr (requires { setting.BadgeText; }) option.BadgeText = setting.BadgeText;
        return option;
    }
};

// Something has happened that offers wait for.
struct OfferTrigger {
    OfferTriggerType Type{};
    std::optional<int32_t> Value; // the episode, the sketch, or the collection that has run out
    int32_t Episode = 0;          // the player's own
    bool OwnsFirstSketch = false; // the one that the offer begins with

    // Whether the offer comes now. What has to be counted for it is counted in its record.
    bool Brings(const OfferConfig& offer, OfferSaveData& saved) const;

private:
    std::optional<int32_t> StepsFrom(const OfferConfig& offer, OfferSaveData& saved) const;
};
