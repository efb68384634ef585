#pragma once
#include "engine/core/Record.h"

// Videos watched at one place since the last reset.
struct MediationRvCapSaveData {
    std::string PlacementName;
    int32_t RvShownTodayCount = 0;
    int64_t LastShownTimestamp = 0;
    FIELDS(PlacementName, RvShownTodayCount, LastShownTimestamp)
    bool operator==(const MediationRvCapSaveData&) const = default;
};

struct MediationSaveData {
    int64_t LastCappedNoAdsOfferTimestamp = 0;
    int64_t LastInterstitialShownTimestamp = 0;
    int32_t DailyInterstitialAdShownCount = 0;
    int32_t DailyNoAdsCappedCount = 0;
    int64_t NoAdsOfferExpiryTimestamp = 0; // only in older saves
    int64_t LastCappedRvFreeGemsOfferTimestamp = 0;
    int64_t DailyRvFreeGemsCappedCount = 0;
    std::vector<MediationRvCapSaveData> RvCapSaveData;

    FIELDS(LastCappedNoAdsOfferTimestamp, LastInterstitialShownTimestamp, DailyInterstitialAdShownCount,
           DailyNoAdsCappedCount, NoAdsOfferExpiryTimestamp, LastCappedRvFreeGemsOfferTimestamp,
           DailyRvFreeGemsCappedCount, RvCapSaveData)
    bool operator==(const MediationSaveData&) const = default;

    MediationRvCapSaveData* GetRvSaveData(std::string_view placementName) { // nullptr if no video was watched there yet
        auto found = std::ranges::find(RvCapSaveData, placementName, &MediationRvCapSaveData::PlacementName);
        return found == RvCapSaveData.end() ? nullptr : &*found;
    }
    MediationRvCapSaveData& AddRvSaveData(const std::string& placementName) {
        if (auto* known = GetRvSaveData(placementName)) return *known;
        return RvCapSaveData.emplace_back(placementName);
    }
};
