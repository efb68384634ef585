#pragma once

class IRemoteConfiguration;

// Lets every service take its part of the configuration, in the order of the services: from the remote values or, when
// there are none (nullptr), from the game's own sheets. The two are never mixed.
class GameDataLoader {
public:
    static void LoadGameConfigurations(const IRemoteConfiguration* remoteConfiguration);
};
