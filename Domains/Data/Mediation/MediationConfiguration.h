#pragma once
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "platform/ads/IAds.h"

ENUM(MediationProviderType, LevelPlay, MAX)
ENUM(MediationAdRotationType, Cycle, Cascade)

struct MediationAdUnit {
    MediationProviderType ProviderType{};
    MediationAdUnitType AdUnitType{};
    std::string AdUnitId; // the provider's name for it
    int16_t OptionId = 0;
    FIELDS(ProviderType, AdUnitType, AdUnitId, OptionId)
    bool operator==(const MediationAdUnit&) const = default;
    bool IsValid() const { return !AdUnitId.empty(); }
};

struct MediationProviderAdRotationConfig {
    MediationProviderType ProviderType{};
    MediationAdUnitType AdUnitType{};
    MediationAdRotationType RotationType{};
    FIELDS(ProviderType, AdUnitType, RotationType)
    bool operator==(const MediationProviderAdRotationConfig&) const = default;
};

struct MediationProviderConfiguration {
    std::vector<MediationAdUnit> AdUnits;
    std::vector<MediationProviderAdRotationConfig> AdConfigs;
    FIELDS(AdUnits, AdConfigs)
    bool operator==(const MediationProviderConfiguration&) const = default;
};

struct MediationRvCapSetting {
    std::string PlacementName;
    int32_t DailyCap = 0; // how many videos a day pay a reward there
    FIELDS(PlacementName, DailyCap)
    bool operator==(const MediationRvCapSetting&) const = default;
};

// When and where ads may appear. Intervals are seconds.
struct MediationConfiguration {
    MediationProviderType ActiveMediation{};
    int32_t MinimumEpisodeInterstitial = 0; // ads appear after this episode
    int32_t MinimumEpisodeRv = 0;           // videos appear after this episode
    int32_t AppOpenAdStartDay = 0;
    int32_t IntAdTimerInterval = 0;
    int32_t IntAdTimerStartInterval = 0;
    int32_t MinSecondsInBackgroundForAppOpenAd = 0;
    int32_t BannerRefreshInterval = 0;
    bool IsAppOpenOnLaunch = false;
    bool IsAppOpenOnBackground = false;
    ::MediationProviderConfiguration MediationProviderConfiguration;
    int32_t MinimumEpisodeForNoAdsOffer = 0; // the offer appears from this episode on
    int32_t AppOpenThrottleMinutes = 0;
    std::vector<MediationRvCapSetting> RvCapSettings;

    FIELDS(ActiveMediation, MinimumEpisodeInterstitial, MinimumEpisodeRv, AppOpenAdStartDay, IntAdTimerInterval,
           IntAdTimerStartInterval, MinSecondsInBackgroundForAppOpenAd, BannerRefreshInterval, IsAppOpenOnLaunch,
           IsAppOpenOnBackground, MediationProviderConfiguration, MinimumEpisodeForNoAdsOffer, AppOpenThrottleMinutes,
           RvCapSettings)
    bool operator==(const MediationConfiguration&) const = default;

    // In the order of the configuration. Empty if the provider has no such ads.
    std::vector<MediationAdUnit> GetAdUnits(MediationProviderType provider, MediationAdUnitType type) const {
        std::vector<MediationAdUnit> units;
        for (auto& unit : MediationProviderConfiguration.AdUnits)
            if (unit.ProviderType == provider && unit.AdUnitType == type) units.push_back(unit);
        return units;
    }
    MediationAdRotationType GetAdRotationType(MediationProviderType provider, MediationAdUnitType type) const {
        auto rotation = MediationAdRotationType::Cycle;
        for (auto& config : MediationProviderConfiguration.AdConfigs)
            if (config.ProviderType == provider && config.AdUnitType == type) rotation = config.RotationType;
        return rotation;
    }
    const MediationRvCapSetting* GetRvCapSetting(std::string_view placementName) const { // nullptr: no cap
        return FindBy(RvCapSettings, &MediationRvCapSetting::PlacementName, placementName);
    }
};

class IMediationConfiguration {
public:
    virtual ~IMediationConfiguration() = default;
    virtual const ::MediationConfiguration& MediationConfiguration() const = 0;
};
