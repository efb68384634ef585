#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Data/Configuration/ILoader.h"

void GameDataLoader::LoadGameConfigurations(const IRemoteConfiguration* remoteConfiguration) {
    for (auto* loader : Services::All<IRemoteConfigLoader>())
        if (remoteConfiguration) loader->LoadRemoteData(*remoteConfiguration);
        else loader->LoadLocalData();
}
