#pragma once
#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"

// The settings that belong to no single feature. They are zero or empty until they are loaded.
class ConfigurationService : public Service,
                             public SheetLoader<GeneralConfigurationParser>,
                             public IConfigurationService,
                             public IPopupsConfiguration,
                             public IFeatureFlag,
                             public IMediationConfiguration,
                             public IRvMiniGameConfiguration {
public:
    bool IsConfigLoaded() const override { return IsLoaded(); }
    const ::EnergyBarSetting& EnergyBarSetting() const override { return _energyBar; }
    const WardrobeSlotSetting* GetWardrobeSlotSetting(int32_t offerId) const override;

    int32_t MaxWardrobeSlots() const override { return _configuration.MaxWardrobeSlots; }
    std::vector<WardrobeSlotSetting> WardrobeSlotSettings() const override {
        return _configuration.WardrobeSlotSettings;
    }
    int32_t MinWardrobeEpisode() const override { return _configuration.MinWardrobeEpisode; }
    int32_t WardrobeSlotIncreaseCount() const override { return _configuration.WardrobeSlotIncreaseCount; }
    float WardrobeSlotPriceModifier() const override { return _configuration.WardrobeSlotPriceModifier; }

    double MaxDaysImageCache() const override { return _configuration.MaxDaysImageCache; }
    double MaxImageDownloadSeconds() const override { return _configuration.MaxImageDownloadSeconds; }
    int32_t MaxConcurrentDownloadsWifi() const override { return _configuration.MaxConcurrentDownloadsWifi; }
    int32_t MaxConcurrentDownloads4G() const override { return _configuration.MaxConcurrentDownloads4G; }
    int32_t MaxConcurrentDownloads3G() const override { return _configuration.MaxConcurrentDownloads3G; }

    int GetPopupPriority(PopupType type, int defaultPriority) const override;
    bool IsRvStoreDiscountEnabled() const override { return _featureFlags.RvStoreDiscount; }
    bool IsTaskPanelEnabled() const override { return _featureFlags.TaskPanelUi; }
    const ::MediationConfiguration& MediationConfiguration() const override { return _mediation; }
    const std::vector<RvMiniGameReward>* GetRvMiniGameRewards(std::string_view placementName) const override;

private:
    void TakeConfiguration(GeneralConfiguration configuration,
                           const IRemoteConfiguration* remoteConfiguration) override;
    void KeepUniqueSettings();

    GeneralConfiguration _configuration;
    FeatureFlagsConfiguration _featureFlags;
    ::MediationConfiguration _mediation;
    ::EnergyBarSetting _energyBar;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
