#pragma once
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/ItemAmounts.h"

// Which option of an offer the player sees now, and until when.
struct OfferSaveData {
    int32_t OfferId = 0;
    int32_t OptionId = 0;
    int64_t EndTimestamp = 0; // 0: no end
    int64_t LastTriggerTimestamp = 0;
    int32_t LastTriggerCount = 0;
    bool Purchased = false;

    FIELDS(OfferId AS("oid"), OptionId AS("opid"), EndTimestamp AS("et"), LastTriggerTimestamp AS("ltt"),
           LastTriggerCount AS("ltc"), Purchased AS("p"))
    bool operator==(const OfferSaveData& other) const { // Purchased doesn't matter
        return OfferId == other.OfferId && OptionId == other.OptionId && EndTimestamp == other.EndTimestamp &&
               LastTriggerTimestamp == other.LastTriggerTimestamp && LastTriggerCount == other.LastTriggerCount;
    }
};
using PersonalOffersSaveData = OfferSaveData;

// The same for a pick-a-pack offer, with the rewards that were drawn for it.
struct PapSaveData : OfferSaveData {
    std::vector<ItemIdAmount> OfferRewards; // only in older saves
    std::vector<ItemRewardData> Rewards;

    FIELDS_AFTER(OfferSaveData, OfferRewards AS("or"), Rewards AS("r"))
    bool operator==(const PapSaveData&) const = default;
};

struct PersonalOfferHistoryItem {
    int32_t OfferID = 0;
    int32_t OptionID = 0;
    int32_t PurchaseCount = 0;

    FIELDS(OfferID AS("oid"), OptionID AS("opid"), PurchaseCount AS("pc"))
    bool operator==(const PersonalOfferHistoryItem&) const = default;
    void MarkAsPurchased() { ++PurchaseCount; }
};

struct PapHistoryItem {
    int32_t OfferID = 0;
    int32_t OptionID = 0;
    int32_t PurchaseCount = 0;
    int64_t LastPurchaseTimestamp = 0;
    bool DidPurchase = false; // true if PurchaseCount isn't 0

    FIELDS(OfferID AS("oid"), OptionID AS("opid"), PurchaseCount AS("pc"), LastPurchaseTimestamp AS("lpt"), DidPurchase)
    bool operator==(const PapHistoryItem&) const = default;
    void MarkAsPurchased() {
        ++PurchaseCount;
        DidPurchase = true;
        LastPurchaseTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
    }
};

// By offer id, then by option id.
template <class Item> using OfferPurchases = std::map<int32_t, std::map<int32_t, Item>>;

// At the very end of its time an offer is neither active nor expired.
inline bool IsTimeActive(const auto& offer) {
    return offer.EndTimestamp > 0 && TimeUtils::GetCurrentUtcTimestampMillis() < offer.EndTimestamp;
}
inline bool IsExpired(const auto& offer) {
    return offer.EndTimestamp > 0 && offer.EndTimestamp < TimeUtils::GetCurrentUtcTimestampMillis();
}

// Both kinds of offers use their records in the same way. An offer has at most one active record.
template <class SaveData, class Item> struct OfferHistory {
    static SaveData* Find(std::vector<SaveData>& active, int32_t offerId) {
        auto found = std::ranges::find(active, offerId, &SaveData::OfferId);
        return found == active.end() ? nullptr : &*found;
    }
    // A new option resets the record. The end can only move to a later time.
    static SaveData& Add(std::vector<SaveData>& active, int32_t offerId, int32_t optionId, int64_t endTimestamp) {
        auto* offer = Find(active, offerId);
        if (!offer) {
            offer = &active.emplace_back();
            offer->OfferId = offerId;
            offer->OptionId = optionId;
        } else if (offer->OptionId != optionId) {
            Rewind(*offer);
            offer->OptionId = optionId;
        }
        offer->EndTimestamp = std::max(offer->EndTimestamp, endTimestamp);
        return *offer;
    }
    static void Rewind(SaveData& offer) {
        offer.Purchased = false;
        offer.LastTriggerTimestamp = 0;
        offer.LastTriggerCount = 0;
    }
    static void MarkAsPurchased(std::vector<SaveData>& active, OfferPurchases<Item>& purchases, int32_t offerId,
                                int32_t optionId) {
        auto& item = purchases[offerId][optionId];
        item.OfferID = offerId;
        item.OptionID = optionId;
        item.MarkAsPurchased();
        if (auto* offer = Find(active, offerId); offer && offer->OptionId == optionId) offer->Purchased = true;
    }
    static int32_t GetPurchaseCountFor(const OfferPurchases<Item>& purchases, int32_t offerId) {
        int32_t count = 0;
        if (auto options = purchases.find(offerId); options != purchases.end())
            for (auto& [id, item] : options->second) count += item.PurchaseCount;
        return count;
    }
    static std::vector<int32_t> GetPurchasedOptions(const OfferPurchases<Item>& purchases, int32_t offerId) {
        std::vector<int32_t> bought;
        if (auto options = purchases.find(offerId); options != purchases.end())
            for (auto& [id, item] : options->second)
                if (item.PurchaseCount > 0) bought.push_back(id);
        return bought;
    }
};

struct PersonalOffersHistory {
    std::vector<PersonalOffersSaveData> ActivePersonalOffers;
    OfferPurchases<PersonalOfferHistoryItem> PurchaseHistory;

    FIELDS(ActivePersonalOffers AS("apo"), PurchaseHistory AS("ph"))
    bool operator==(const PersonalOffersHistory&) const = default;

    using Records = OfferHistory<PersonalOffersSaveData, PersonalOfferHistoryItem>;
    PersonalOffersSaveData& AddPersonalOfferData(int32_t offerId, int32_t optionId, int64_t endTimestamp = 0) {
        return Records::Add(ActivePersonalOffers, offerId, optionId, endTimestamp);
    }
    void MarkOfferAsPurchased(int32_t offerId, int32_t optionId) {
        Records::MarkAsPurchased(ActivePersonalOffers, PurchaseHistory, offerId, optionId);
    }
    void ClearActiveOffers() { std::ranges::for_each(ActivePersonalOffers, Records::Rewind); }
    int32_t GetPurchaseCountFor(int32_t offerId) const {
        return Records::GetPurchaseCountFor(PurchaseHistory, offerId);
    }
    std::vector<int32_t> GetPurchasedOptionsForOffer(int32_t offerId) const {
        return Records::GetPurchasedOptions(PurchaseHistory, offerId);
    }
    bool DidPurchaseAnyOptionFromOffer(int32_t offerId) const { return GetPurchaseCountFor(offerId) > 0; }
};

struct PapHistory {
    std::vector<PapSaveData> ActivePapOffers;
    OfferPurchases<PapHistoryItem> PurchaseHistory;

    FIELDS(ActivePapOffers AS("apo"), PurchaseHistory AS("ph"))
    bool operator==(const PapHistory&) const = default;

    using Records = OfferHistory<PapSaveData, PapHistoryItem>;
    PapSaveData& AddPapData(int32_t offerId, int32_t optionId, int64_t endTimestamp = 0) {
        return Records::Add(ActivePapOffers, offerId, optionId, endTimestamp);
    }
    void MarkOfferAsPurchased(int32_t offerId, int32_t optionId) {
        Records::MarkAsPurchased(ActivePapOffers, PurchaseHistory, offerId, optionId);
    }
    void ClearActiveOffers() { std::ranges::for_each(ActivePapOffers, Records::Rewind); }
    int32_t GetPurchaseCountFor(int32_t offerId) const {
        return Records::GetPurchaseCountFor(PurchaseHistory, offerId);
    }
    std::vector<int32_t> GetPurchasedOptionsForOffer(int32_t offerId) const {
        return Records::GetPurchasedOptions(PurchaseHistory, offerId);
    }
    bool DidPurchaseAnyOptionFromOffer(int32_t offerId) const { return GetPurchaseCountFor(offerId) > 0; }
};
