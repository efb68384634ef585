/*
 * Passes the parsed configuration on to the FtueDataProvider, unless it has no items for the first
 * board.
 */
#pragma once
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Tutorial/FtueDataProvider.h"

// Loads the configuration of the lessons and the first episodes.
class FtueService : public Service, public SheetLoader<FtueConfigurationParser> {
    void TakeConfiguration(FtueConfiguration configuration, const IRemoteConfiguration*) override {
        // Tested before anything is handed over, so a refused configuration leaves the provider's
        // settings as they were.
        if (configuration.InitialBoardItems.empty())
            throw std::runtime_error("the configuration has no first board: a new player could do nothing");
        _ftueDataProvider->LoadConfiguration(std::move(configuration));
    }
    Inject<FtueDataProvider> _ftueDataProvider;
};
