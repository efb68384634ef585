#pragma once
#include "platform/remote/IRemoteConfiguration.h"

// Takes its part of the configuration in, once in a run and before the player's state is loaded: from a server's values
// or, without a server, from its own sheet. The loaders are called in the order of their services. One throws when
// nobody could play with its part: then all take theirs from an older source.
class ILoader {
public:
    virtual ~ILoader() = default;
    virtual bool IsLoaded() const = 0;
    virtual void Unload() = 0;        // the next load counts again: another service has refused this source
    virtual void LoadLocalData() = 0; // what no sheet holds keeps its default; later calls of either load do nothing
};

class IRemoteConfigLoader : public ILoader {
public:
    virtual void LoadRemoteData(const IRemoteConfiguration& remoteConfiguration) = 0;
};

// Reads the sheet and takes nothing in.
template <class Configuration> class ICsvLoader {
public:
    virtual ~ICsvLoader() = default;
    virtual Configuration LoadConfigFromCsv() const = 0;
};
