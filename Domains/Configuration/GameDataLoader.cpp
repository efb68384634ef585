#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Data/Configuration/IRemoteConfigLoader.h"

void GameDataLoader::LoadGameConfigurations(const IRemoteConfiguration& remoteConfiguration) {
    for (auto* loader : Services::All<IRemoteConfigLoader>()) loader->LoadRemoteData(remoteConfiguration);
}
