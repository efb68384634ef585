#pragma once
#include "engine/core/DateTime.h"

// What the player was shown of ads, counted by day.
class IMediationOffersDataProvider {
public:
    virtual ~IMediationOffersDataProvider() = default;
    virtual DateTime LastInterstitialShownDateTime() const = 0;
    virtual int32_t CurrentDailyInterstitialAdCount() const = 0; // since midnight UTC
    virtual void SetCurrentDailyInterstitialAdCount(int32_t count) = 0;
    virtual DateTime LastCappedNoAdsOfferDateTime() const = 0;
    virtual int32_t CurrentDailyNoAdsCappedCount() const = 0;
    virtual void SetCurrentDailyNoAdsCappedCount(int32_t count) = 0;
    virtual bool CanDisplayRvPlacementByName(const std::string& placementName) = 0; // caps begin anew at 12:00 UTC
    virtual void MarkRvPlacementShown(const std::string& placementName) = 0;
    virtual void ClearMediationHistory() = 0; // and all time without ads: for those who build the game
};
