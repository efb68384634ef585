#include "Domains/Configuration/ConfigurationService.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"

void ConfigurationService::LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) {
    if (_isLoaded) return;
    using Utils = ConfigurationParsingUtils;
    _configuration = Utils::GetConfigurationObject<GeneralConfiguration>(remoteConfiguration);
    _featureFlags = Utils::GetConfigurationObject<FeatureFlagsConfiguration>(remoteConfiguration);
    _mediation = Utils::GetConfigurationObject<::MediationConfiguration>(remoteConfiguration);
    MapSettings();
    _applicationLifeCycleService->SetMaxBackgroundTime(_configuration.MaxBackgroundTimeSeconds);
    _isLoaded = true;
}

void ConfigurationService::MapSettings() {
    using Utils = ConfigurationParsingUtils;
    if (_configuration.EnergyBarSetting) _energyBar = *_configuration.EnergyBarSetting;
    else LogError("There are no settings for energy: it will not come back by itself", "ConfigurationService");
    _wardrobeSlotSettings =
        Utils::MapBy(_configuration.WardrobeSlotSettings, &WardrobeSlotSetting::OfferId, "the wardrobe's offer");
    _popupPriorities = Utils::MapBy(_configuration.PopupPriorities, &PopupPriority::PopupType, "the popup");
    auto tiers = Utils::MapBy(_configuration.PiggyBankSettings, &PiggyBankSetting::Id, "the piggy bank's step");
    for (auto* piggyBank : Services::All<IPiggyBankTiers>()) piggyBank->Initialize(tiers);
}

const WardrobeSlotSetting* ConfigurationService::GetWardrobeSlotSetting(int32_t offerId) const {
    auto found = _wardrobeSlotSettings.find(offerId);
    return found == _wardrobeSlotSettings.end() ? nullptr : &found->second;
}

int ConfigurationService::GetPopupPriority(PopupType type, int defaultPriority) const {
    auto found = _popupPriorities.find(type);
    return found == _popupPriorities.end() ? defaultPriority : found->second.Priority;
}

const std::vector<RvMiniGameReward>* ConfigurationService::GetRvMiniGameRewards(std::string_view placementName) const {
    for (auto& config : _configuration.RvMiniGameConfigs)
        if (SameName(config.PlacementName, placementName)) return &config.Rewards;
    return nullptr;
}
