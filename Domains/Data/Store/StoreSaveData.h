#pragma once
#include "Domains/Data/Mediation/MediationSaveData.h"
#include "Domains/Data/Offers/NoAdsPurchasedHistory.h"
#include "Domains/Data/Offers/OfferSaveData.h"
#include "Domains/Data/Store/StoreRvDiscountHistory.h"

// How often the store opened because the player ran out of coins, items or gems.
struct DailyStoreCaps {
    int32_t OOC = 0, OOI = 0, OOG = 0;
    FIELDS(OOC, OOI, OOG)
    bool operator==(const DailyStoreCaps&) const = default;
    void ResetCaps() { *this = {}; }
};

// One of today's specials.
struct DailySpecialSaveData {
    int32_t OfferID = 0;
    int32_t OptionID = 0;
    DateTime EndTime;
    FIELDS(OfferID, OptionID, EndTime)
    bool operator==(const DailySpecialSaveData&) const = default;
    bool IsFirstTimeOffer() const { return LimitedTimeOfferSetting::IsFirstTimeOffer(OfferID, OptionID); }
};

// One item on sale.
struct DailyItemsSaveData {
    int32_t OfferID = 0;
    int32_t OptionID = 0;
    bool Capped = false;
    int32_t TimesBought = 0; // how often the player has bought it in the current period
    int32_t ItemID = 0;
    FIELDS(OfferID, OptionID, Capped, TimesBought, ItemID)
    bool operator==(const DailyItemsSaveData&) const = default;
};

// A part of the store that sells items: the daily deals, the samples.
struct ItemStoreData {
    DateTime ShowDate; // when the next video is offered
    std::vector<DailyItemsSaveData> Stores;
    int64_t ExpireTime = 0;
    int32_t Episode = 0; // the samples fit this episode
    FIELDS(ShowDate, Stores, ExpireTime, Episode)
    bool operator==(const ItemStoreData&) const = default;
};

// The energy refill that can be bought.
struct IapSaveData {
    int64_t RefillTimestamp = 0;
    int64_t FirstRefillTimestamp = 0;
    int32_t CurrentIapOfferId = 1;
    FIELDS(RefillTimestamp, FirstRefillTimestamp, CurrentIapOfferId)
    bool operator==(const IapSaveData&) const = default;
};

// A payment that has begun, with the rewards that the player saw or chose.
struct PendingPurchase {
    std::string ProductId; // the product in the platform's shop. With a coupon, it's another one
    std::vector<ItemRewardData> Rewards;
    int64_t Began = 0; // UTC ms; 0: before version 1.2.0
    FIELDS(ProductId, Rewards, Began)
    bool operator==(const PendingPurchase&) const = default;
};

struct StoreSaveData {
    ::DailyStoreCaps DailyStoreCaps;
    DateTime TargetTime; // the store changes at 12:00 UTC
    uint32_t DailySpecialItemCount = 0;
    ItemStoreData SampleStore;
    ItemStoreData DailyDeals;
    std::vector<DailySpecialSaveData> DailySpecialItems;
    ::IapSaveData IapSaveData;
    int32_t TimesOpened = 0;
    ::StorePurchaseHistory StorePurchaseHistory;
    ::MediationSaveData MediationSaveData;
    bool DidPurchaseFirstLimitedTimeOffer = false;
    ::StoreRvDiscountHistory StoreRvDiscountHistory;
    ::PersonalOffersHistory PersonalOffersHistory;
    ::NoAdsPurchasedHistory NoAdsPurchasedHistory;
    ::PapHistory PapHistory;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;
    PendingPurchase OldPendingPurchase;            // the latest one, in games from before version 1.2.0
    std::vector<PendingPurchase> PendingPurchases; // for each product, the last payment that can still arrive
    // Paid for in a game that this one has replaced, and not granted yet.
    std::vector<StorePurchasedProduct> OwedPurchases;

    FIELDS(DailyStoreCaps, TargetTime, DailySpecialItemCount, SampleStore, DailyDeals, DailySpecialItems, IapSaveData,
           TimesOpened, StorePurchaseHistory, MediationSaveData, DidPurchaseFirstLimitedTimeOffer,
           StoreRvDiscountHistory, PersonalOffersHistory, NoAdsPurchasedHistory, PapHistory, PlayerId AS("pid"),
           UpdateTimeUtc AS("utc"), Hash AS("hsh"), OldPendingPurchase AS("PendingPurchase"),
           PendingPurchases AS("LatePurchases"), OwedPurchases)
    bool operator==(const StoreSaveData&) const = default;

    void Migrate() {
        if (!OldPendingPurchase.ProductId.empty()) KeepChoice(std::exchange(OldPendingPurchase, {}));
    }
    // The shop takes no second payment for a product while the first is on its way. So the newest choice counts.
    void KeepChoice(PendingPurchase choice) {
        auto known = std::ranges::find(PendingPurchases, choice.ProductId, &PendingPurchase::ProductId);
        if (known == PendingPurchases.end()) PendingPurchases.push_back(std::move(choice));
        else if (choice.Began > known->Began) *known = std::move(choice);
    }
};
