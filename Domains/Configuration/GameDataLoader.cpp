#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Configuration/KeptValues.h"
#include "Domains/Data/Configuration/ILoader.h"
#include "engine/core/Log.h"

Task<> GameDataLoader::Prepare(Progress progress) {
    KeptValues today(*_remoteConfiguration), last;
    if (TryLoad(today, progress)) {
        if (today != last) Guarded("keeping the configuration", [&] { today.Keep(); });
    } else if (last.Empty() || !TryLoad(last, progress)) Load(nullptr, progress);
    co_return;
}

bool GameDataLoader::TryLoad(const IRemoteConfiguration& values, const Progress& progress) {
    try {
        Load(&values, progress);
        return true;
    } catch (const std::exception& fault) {
        LogError(std::string("These values are no good, older ones serve: ") + fault.what(), "Configuration");
        return false;
    }
}

void GameDataLoader::Load(const IRemoteConfiguration* values, const Progress& progress) {
    auto loaders = Services::All<IRemoteConfigLoader>();
    for (auto* loader : loaders) loader->Unload();
    for (size_t i = 0; i < loaders.size(); ++i) {
        if (values) loaders[i]->LoadRemoteData(*values);
        else loaders[i]->LoadLocalData();
        progress(float(i + 1) / float(loaders.size()), {});
    }
}
