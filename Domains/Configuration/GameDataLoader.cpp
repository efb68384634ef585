#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Configuration/KeptValues.h"
#include "Domains/Configuration/LocalValues.h"
#include "Domains/Data/Configuration/ILoader.h"
#include "engine/core/Log.h"
#include "platform/remote/LocalRemoteConfiguration.h"

static constexpr const char* LogTag = "Configuration";
static constexpr size_t Unplayable = SIZE_MAX;

Task<> GameDataLoader::Prepare(Progress progress) {
    KeptValues today(*_remoteConfiguration), last;
    auto errors = TryLoad(today, progress);
    if (errors > 0 && !last.Empty() && today != last) {
        if (TryLoad(last, progress) < errors) {
            LogError("The new configuration has errors; using the previous one", LogTag);
            co_return;
        }
        errors = TryLoad(today, progress);
    }
    if (errors == Unplayable) {
        LocalRemoteConfiguration own(ReadLocalValues);
        own.Start();
        Load(own, progress);
    } else if (today != last) Guarded("keeping the configuration", [&] { today.Keep(); });
}

size_t GameDataLoader::TryLoad(const IRemoteConfiguration& values, const Progress& progress) {
    auto before = LoggedErrors().size();
    double begun = Clocks::SinceBoot();
    try {
        Load(values, progress);
        LogInfo(Format("Remote Config Loading complete after %.2f seconds", Clocks::SinceBoot() - begun), LogTag);
        return LoggedErrors().size() - before;
    } catch (const std::exception& fault) {
        LogError(std::string("The game can't be played with this configuration: ") + fault.what(), LogTag);
        return Unplayable;
    }
}

void GameDataLoader::Load(const IRemoteConfiguration& values, const Progress& progress) {
    auto loaders = Services::All<IRemoteConfigLoader>();
    for (auto* loader : loaders) loader->Unload();
    for (size_t i = 0; i < loaders.size(); ++i) {
        loaders[i]->LoadRemoteData(values);
        progress(float(i + 1) / float(loaders.size()), {});
    }
}
