/*
 * Registers what the game needs for its configuration: the remote configuration, which gets its
 * values from ReadLocalValues, the ConfigurationService under each interface it serves, and the
 * GameDataLoader as a startup step.
 */
#include "Domains/Configuration/ConfigurationService.h"
#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Configuration/LocalValues.h"
#include "platform/remote/LocalRemoteConfiguration.h"

void AddConfiguration(Services& services) {
    services.Add<LocalRemoteConfiguration, IRemoteConfiguration>(ReadLocalValues);
    services.Add<ConfigurationService, IRemoteConfigLoader, IConfigurationService, IEnergyBarConfiguration,
                 IWardrobeConfiguration, IImageCacheConfiguration, IPopupsConfiguration, IFeatureFlag,
                 IMediationConfiguration, IRvMiniGameConfiguration>();
    services.Add<GameDataLoader, IStartupStep>();
}
