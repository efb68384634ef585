#pragma once
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Configuration/ILoader.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"

// The base of services that load the configuration of one sheet.
template <class Parser, class Configuration = Parser::Configuration>
class SheetLoader : public IRemoteConfigLoader, public ICsvLoader<Configuration> {
public:
    bool IsLoaded() const override { return _isLoaded; }
    void Unload() override { _isLoaded = false; }
    void LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) override {
        if (!_isLoaded)
            Load(ConfigurationParsingUtils::GetConfigurationObject<Configuration>(remoteConfiguration),
                 &remoteConfiguration);
    }
    void LoadLocalData() override {
        if (!_isLoaded) Load(LoadConfigFromCsv());
    }
    Configuration LoadConfigFromCsv() const override { return ReadSheet<Parser>(); }
    void Load(Configuration configuration, const IRemoteConfiguration* remoteConfiguration = nullptr) {
        if (_isLoaded) return;
        TakeConfiguration(std::move(configuration), remoteConfiguration);
        _isLoaded = true;
    }

protected:
    // The remote values may hold more than the sheet. nullptr: only the sheet was read.
    virtual void TakeConfiguration(Configuration configuration, const IRemoteConfiguration* remoteConfiguration) = 0;

private:
    bool _isLoaded = false;
};
