#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// Which option of a personal offer the player sees now, and until when.
struct PersonalOffersSaveData {
    int32_t OfferId = 0;
    int32_t OptionId = 0;
    int64_t EndTimestamp = 0; // 0: no end
    int64_t LastTriggerTimestamp = 0;
    int32_t LastTriggerCount = 0;
    bool Purchased = false;

    FIELDS(OfferId AS("oid"), OptionId AS("opid"), EndTimestamp AS("et"), LastTriggerTimestamp AS("ltt"),
           LastTriggerCount AS("ltc"), Purchased AS("p"))
    bool operator==(const PersonalOffersSaveData& other) const { // bought or not, it is the same offer
        return OfferId == other.OfferId && OptionId == other.OptionId && EndTimestamp == other.EndTimestamp &&
               LastTriggerTimestamp == other.LastTriggerTimestamp && LastTriggerCount == other.LastTriggerCount;
    }
};

// The same for a pick-a-pack offer, with the rewards that were drawn for it.
struct PapSaveData {
    int32_t OfferId = 0;
    int32_t OptionId = 0;
    int64_t EndTimestamp = 0;
    int64_t LastTriggerTimestamp = 0;
    int32_t LastTriggerCount = 0;
    bool Purchased = false;
    std::vector<ItemIdAmount> OfferRewards; // of older saves
    std::vector<ItemRewardData> Rewards;

    FIELDS(OfferId AS("oid"), OptionId AS("opid"), EndTimestamp AS("et"), LastTriggerTimestamp AS("ltt"),
           LastTriggerCount AS("ltc"), Purchased AS("p"), OfferRewards AS("or"), Rewards AS("r"))
    bool operator==(const PapSaveData& other) const {
        return OfferId == other.OfferId && OptionId == other.OptionId && EndTimestamp == other.EndTimestamp &&
               LastTriggerTimestamp == other.LastTriggerTimestamp && LastTriggerCount == other.LastTriggerCount &&
               OfferRewards == other.OfferRewards && Rewards == other.Rewards;
    }
};

struct PersonalOfferHistoryItem {
    int32_t OfferID = 0;
    int32_t OptionID = 0;
    int32_t PurchaseCount = 0;

    FIELDS(OfferID AS("oid"), OptionID AS("opid"), PurchaseCount AS("pc"))
    bool operator==(const PersonalOfferHistoryItem&) const = default;
};

struct PapHistoryItem {
    int32_t OfferID = 0;
    int32_t OptionID = 0;
    int32_t PurchaseCount = 0;
    int64_t LastPurchaseTimestamp = 0;
    bool DidPurchase = false; // goes with PurchaseCount

    FIELDS(OfferID AS("oid"), OptionID AS("opid"), PurchaseCount AS("pc"), LastPurchaseTimestamp AS("lpt"), DidPurchase)
    bool operator==(const PapHistoryItem&) const = default;
};

// By offer id, then by option id.
template <class Item> using OfferPurchases = std::map<int32_t, std::map<int32_t, Item>>;

struct PersonalOffersHistory {
    std::vector<PersonalOffersSaveData> ActivePersonalOffers;
    OfferPurchases<PersonalOfferHistoryItem> PurchaseHistory;

    FIELDS(ActivePersonalOffers AS("apo"), PurchaseHistory AS("ph"))
    bool operator==(const PersonalOffersHistory&) const = default;
};

struct PapHistory {
    std::vector<PapSaveData> ActivePapOffers;
    OfferPurchases<PapHistoryItem> PurchaseHistory;

    FIELDS(ActivePapOffers AS("apo"), PurchaseHistory AS("ph"))
    bool operator==(const PapHistory&) const = default;
};
