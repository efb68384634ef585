#pragma once
#include "Domains/Data/Common/RecordValues.h"
#include "engine/core/Log.h"
#include "platform/remote/IRemoteConfiguration.h"

class ConfigurationParsingUtils {
public:
    // Each member is the remote value of its own name. Without a value it keeps its default; so does what cannot be
    // read, and the log tells.
    template <class Configuration> static Configuration GetConfigurationObject(const IRemoteConfiguration& remote) {
        std::vector<std::string> faults;
        auto value = [&](std::string_view name) { return remote.GetRemoteConfigJsonValue(name); };
        auto configuration = FromRecordValues<Configuration>(value, faults);
        for (auto& fault : faults) LogError("Remote value " + fault, "Configuration");
        return configuration;
    }

    // Finds the entries of a list by one of their members. Of two with the same key the later counts.
    template <class Entry, class Key>
    static std::map<Key, Entry> MapBy(const std::vector<Entry>& entries, Key Entry::* key, const char* what) {
        std::map<Key, Entry> map;
        for (auto& entry : entries)
            if (!map.insert_or_assign(entry.*key, entry).second)
                LogWarning(std::string("There are two of ") + what + " " + KeyToText(entry.*key) + ", the later counts",
                           "Configuration");
        return map;
    }
};
