#pragma once
#include "platform/remote/IRemoteConfiguration.h"

// Takes its part of the configuration in, once in a run and before the player's state is loaded. The loaders are called
// in the order of their services. One that throws ends the start of the game: without its part nobody can play.
class IRemoteConfigLoader {
public:
    virtual ~IRemoteConfigLoader() = default;
    virtual bool IsLoaded() const = 0;
    virtual void LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) = 0; // later calls do nothing
};
