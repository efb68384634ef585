#pragma once
#include "Domains/Data/Offers/Configs/StoreOffers.h"

// A coupon, which the player earns by watching videos.
struct StoreRvDiscountItem {
    std::string OfferName;
    bool IsActive = false;
    int64_t LastOfferPopupShownTime = 0;
    int64_t OfferActivationTime = 0;
    int32_t RewardVideoCount = 0;
    int64_t ConsumedTime = 0;

    FIELDS(OfferName, IsActive, LastOfferPopupShownTime, OfferActivationTime, RewardVideoCount, ConsumedTime)
    bool operator==(const StoreRvDiscountItem&) const = default;

    bool IsOfferActive() const { return IsActive && OfferActivationTime > 0 && ConsumedTime <= 0; }
    bool IsOfferConsumed() const { return ConsumedTime > 0; }
    bool TryActivateWithOffer(const RvDiscountOfferSetting& offer) {
        if (!offer.Active || offer.OfferName != OfferName || IsOfferConsumed()) return false;
        OfferActivationTime = TimeUtils::GetCurrentUtcTimestampMillis();
        return IsActive = true;
    }
    void Consume() {
        if (!IsOfferActive()) return;
        IsActive = false;
        ConsumedTime = TimeUtils::GetCurrentUtcTimestampMillis();
    }
    void Reset() { *this = {.OfferName = std::move(OfferName)}; }
};

struct StoreRvDiscountHistory {
    std::optional<StoreRvDiscountItem> PossibleOffer;
    std::set<std::string> BlockedOfferNames; // never offered again

    FIELDS(PossibleOffer, BlockedOfferNames)
    bool operator==(const StoreRvDiscountHistory&) const = default;

    bool CanAddOffer(const RvDiscountOfferSetting& offer) const {
        return offer.Active && !PossibleOffer && !BlockedOfferNames.contains(offer.OfferName);
    }
    bool TryAddPossibleOffer(const RvDiscountOfferSetting& offer) {
        if (!CanAddOffer(offer)) return false;
        PossibleOffer = {.OfferName = offer.OfferName};
        return true;
    }
    bool ActivateWithOffer(const RvDiscountOfferSetting& offer) {
        return PossibleOffer && PossibleOffer->TryActivateWithOffer(offer);
    }
    bool CanActivateOffer(const RvDiscountOfferSetting& offer) const {
        if (!offer.Active || BlockedOfferNames.contains(offer.OfferName)) return false;
        return !PossibleOffer || (PossibleOffer->OfferName == offer.OfferName && !PossibleOffer->IsOfferActive() &&
                                  !PossibleOffer->IsOfferConsumed());
    }
    void ConsumeOffer(const RvDiscountOfferSetting& offer) { // this offer never returns
        if (!TryGetItem(offer)) return;
        PossibleOffer.reset();
        BlockedOfferNames.insert(offer.OfferName);
    }
    void ResetOffer(const RvDiscountOfferSetting& offer) { // expired: the player starts again at the first video
        if (auto* item = TryGetItem(offer)) item->Reset();
    }
    void InvalidateActiveOffer(const RvDiscountOfferSetting& offer, int64_t timestamp) {
        auto* item = TryGetItem(offer);
        if (item && item->IsOfferActive() && timestamp - item->OfferActivationTime >= offer.DurationMinutes * 60'000LL)
            ResetOffer(offer);
    }
    void ClearHistory() { *this = {}; }
    const std::string* GetActiveOfferName() const { // nullptr: no coupon runs
        return PossibleOffer && PossibleOffer->IsOfferActive() ? &PossibleOffer->OfferName : nullptr;
    }
    StoreRvDiscountItem* TryGetItem(const RvDiscountOfferSetting& offer) { // nullptr: another offer is the possible one
        return PossibleOffer && PossibleOffer->OfferName == offer.OfferName ? &*PossibleOffer : nullptr;
    }
};
