#pragma once
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/remote/IRemoteConfiguration.h"

// Lets every service take its part of the configuration, in the order of the services and all from one source: the
// remote values, else the last ones if those bring fewer errors, else the game's own sheets.
class GameDataLoader : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::GameConfigurations; }
    std::string NeededBecause() const override {
        return "The studio can't find its plans for the day. Please check your connection, then we try again.";
    }
    Task<> Prepare(Progress progress) override;

private:
    static void Load(const IRemoteConfiguration* values, const Progress& progress);      // none: the sheets
    static size_t TryLoad(const IRemoteConfiguration& values, const Progress& progress); // gives the errors it brought
    Inject<IRemoteConfiguration> _remoteConfiguration;
};
