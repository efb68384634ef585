#pragma once
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Tutorial/FtueDataProvider.h"

// Takes in the configuration of the first episodes.
class FtueService : public Service, public SheetLoader<FtueConfigurationParser> {
    void TakeConfiguration(FtueConfiguration configuration, const IRemoteConfiguration*) override {
        _ftueDataProvider->LoadConfiguration(std::move(configuration));
    }
    Inject<FtueDataProvider> _ftueDataProvider;
};
