#pragma once
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/remote/IRemoteConfiguration.h"

// Lets every service load its part of the configuration, in the order of the services and all from one source: the
// remote values, the last good ones if the new ones cause more errors, or the game's own values if neither can be
// played.
class GameDataLoader : public Service, public IStartupStep {
public:
    StartupPhase Phase() const override { return StartupPhase::GameConfigurations; }
    std::string NeededBecause() const override {
        return "The studio can't find its plans for the day. Please check your connection, and we'll try again.";
    }
    Task<> Prepare(Progress progress) override;

private:
    static void Load(const IRemoteConfiguration& values, const Progress& progress);
    // Returns how many errors were logged.
    static size_t TryLoad(const IRemoteConfiguration& values, const Progress& progress);
    Inject<IRemoteConfiguration> _remoteConfiguration;
};
