#pragma once
#include "platform/remote/IRemoteConfiguration.h"

// Loads its part of the configuration, once in each run and before the player's state: from remote values or, in some
// tests, from its own sheet. Loaders are called in the order of their services. A loader throws if the game can't be
// played with its part. Then all loaders use an older source.
class ILoader {
public:
    virtual ~ILoader() = default;
    virtual bool IsLoaded() const = 0;
    virtual void Unload() = 0;        // another service refused this source, so the next load counts again
    virtual void LoadLocalData() = 0; // Values in no sheet keep their defaults. Later calls of either load do nothing
};

class IRemoteConfigLoader : public ILoader {
public:
    virtual void LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) = 0;
};

// Reads the sheet without changing the service.
template <class Configuration> class ICsvLoader {
public:
    virtual ~ICsvLoader() = default;
    virtual Configuration LoadConfigFromCsv() const = 0;
};
