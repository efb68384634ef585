/*
 * Passes the parsed books on to the provider by move and keeps no copy; the remote configuration
 * that comes with them is not used.
 */
#pragma once
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// Loads the books from the configuration.
class SketchBookService : public Service, public SheetLoader<SketchBookConfigurationParser> {
    void TakeConfiguration(SketchBookConfiguration configuration, const IRemoteConfiguration*) override {
        _dataConfigurator->SetupSketchBookData(std::move(configuration));
    }
    Inject<ISketchBookDataConfigurator> _dataConfigurator;
};
