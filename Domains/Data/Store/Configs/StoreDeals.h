#pragma once
#include "Domains/Data/Items/ItemEnums.h"

// In which slot a video pays for a thing. The first row's number is also the pause between two such deals, in days.
struct ProbabilityDataRV {
    float Days = 0, Weight = 0; // Days is also the slot's number
    int32_t OfferId = 0;
    FIELDS(Days, Weight, OfferId)
    bool operator==(const ProbabilityDataRV&) const = default;
};

// One thing that may lie in a slot of the daily deals or of the sample sale.
struct StoreDealSettings {
    int32_t OfferId = 0; // the slot's number
    std::string OfferName;
    int32_t OptionId = 0;
    std::optional<uint32_t> CoinCost, GemCost, RvCost;
    ItemCollectionGroupType ItemType{};
    int32_t ItemRank = 0;
    std::string PurchaseType; // "RV", "FREE", "COINS" or "GEMS"
    int32_t DailyCapCount = 0;

    FIELDS(OfferId, OfferName, OptionId, CoinCost, GemCost, RvCost, ItemType, ItemRank, PurchaseType, DailyCapCount)
    bool operator==(const StoreDealSettings&) const = default;
    bool HasDailyCap() const { return DailyCapCount > 0; }
    bool HasKnownPurchaseType() const {
        return PurchaseType == "RV" || PurchaseType == "FREE" || PurchaseType == "COINS" || PurchaseType == "GEMS";
    }
};

struct DealsConfigurationData {
    std::vector<StoreDealSettings> DealSettings;
    std::vector<ProbabilityDataRV> RvProbabilities;
    FIELDS(DealSettings, RvProbabilities)
    bool operator==(const DealsConfigurationData&) const = default;

    struct Slot {
        int32_t OfferId = 0;
        std::vector<const StoreDealSettings*> Options;
    };
    // In the sheet's order.
    std::vector<Slot> DealSettingsByOfferId() const {
        std::vector<Slot> slots;
        for (auto& deal : DealSettings) {
            auto slot = std::ranges::find(slots, deal.OfferId, &Slot::OfferId);
            if (slot == slots.end()) slot = slots.insert(slot, {deal.OfferId, {}});
            slot->Options.push_back(&deal);
        }
        return slots;
    }
};
