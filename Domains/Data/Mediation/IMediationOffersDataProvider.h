#pragma once
#include "engine/core/DateTime.h"

// How many ads the player has seen today.
class IMediationOffersDataProvider {
public:
    virtual ~IMediationOffersDataProvider() = default;
    virtual DateTime LastInterstitialShownDateTime() const = 0;
    virtual int32_t CurrentDailyInterstitialAdCount() const = 0; // how many there were since midnight UTC
    virtual void SetCurrentDailyInterstitialAdCount(int32_t count) = 0;
    virtual DateTime LastCappedNoAdsOfferDateTime() const = 0;
    virtual int32_t CurrentDailyNoAdsCappedCount() const = 0;
    virtual void SetCurrentDailyNoAdsCappedCount(int32_t count) = 0;
    virtual bool CanDisplayRvPlacementByName(const std::string& placementName) = 0; // counts from 12:00 UTC
    virtual void MarkRvPlacementShown(const std::string& placementName) = 0;
    virtual void ClearMediationHistory() = 0; // also ends all time without ads; for developers
};
