#pragma once
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Configuration/IRemoteConfigLoader.h"
#include "Domains/Tutorial/FtueDataProvider.h"

// Takes in the configuration of the first episodes.
class FtueService : public Service, public IRemoteConfigLoader {
public:
    bool IsLoaded() const override { return _isLoaded; }
    void LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) override {
        if (std::exchange(_isLoaded, true)) return;
        using Utils = ConfigurationParsingUtils;
        _ftueDataProvider->LoadConfiguration(Utils::GetConfigurationObject<FtueConfiguration>(remoteConfiguration));
    }

private:
    bool _isLoaded = false;
    Inject<FtueDataProvider> _ftueDataProvider;
};
