#pragma once

// Hands the remote configuration to every service that takes a part of it, in the order of the services.
class GameDataLoader {
public:
    static void LoadGameConfigurations(const class IRemoteConfiguration& remoteConfiguration);
};
