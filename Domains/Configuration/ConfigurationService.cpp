#include "Domains/Configuration/ConfigurationService.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

void ConfigurationService::TakeConfiguration(GeneralConfiguration configuration,
                                             const IRemoteConfiguration* remoteConfiguration) {
    using Utils = ConfigurationParsingUtils;
    _configuration = std::move(configuration);
    if (remoteConfiguration) {
        _featureFlags = Utils::GetConfigurationObject<FeatureFlagsConfiguration>(*remoteConfiguration);
        _mediation = Utils::GetConfigurationObject<::MediationConfiguration>(*remoteConfiguration);
    }
    KeepUniqueSettings();
    for (auto* piggyBank : Services::All<IPiggyBankTiers>()) piggyBank->Initialize(_configuration.PiggyBankSettings);
    if (_configuration.EnergyBarSetting) _energyBar = *_configuration.EnergyBarSetting;
    else
        LogError("The configuration has no EnergyBarSetting, so energy will not refill by itself",
                 "ConfigurationService");
    _applicationLifeCycleService->SetMaxBackgroundTime(_configuration.MaxBackgroundTimeSeconds);
}

void ConfigurationService::KeepUniqueSettings() {
    using Utils = ConfigurationParsingUtils;
    Utils::DropRepeated(_configuration.WardrobeSlotSettings, &WardrobeSlotSetting::OfferId);
    Utils::DropRepeated(_configuration.PopupPriorities, &PopupPriority::PopupType);
    Utils::DropRepeated(_configuration.PiggyBankSettings, &PiggyBankSetting::Id);
    Utils::DropRepeated(_configuration.RvMiniGameConfigs, &RvMiniGameConfig::PlacementName);
}

const WardrobeSlotSetting* ConfigurationService::GetWardrobeSlotSetting(int32_t offerId) const {
    return FindBy(_configuration.WardrobeSlotSettings, &WardrobeSlotSetting::OfferId, offerId);
}

int ConfigurationService::GetPopupPriority(PopupType type, int defaultPriority) const {
    auto* setting = FindBy(_configuration.PopupPriorities, &PopupPriority::PopupType, type);
    return setting ? setting->Priority : defaultPriority;
}

const std::vector<RvMiniGameReward>* ConfigurationService::GetRvMiniGameRewards(std::string_view placementName) const {
    for (auto& config : _configuration.RvMiniGameConfigs)
        if (SameName(config.PlacementName, placementName)) return &config.Rewards;
    return nullptr;
}
