#pragma once
#include "Domains/Data/Common/RecordValues.h"
#include "engine/core/Log.h"
#include "platform/remote/IRemoteConfiguration.h"

class ConfigurationParsingUtils {
public:
    // Each member is read from the remote value of the same name. If that is missing or can't be read, the member keeps
    // its default. Values that can't be read are logged.
    template <class Configuration> static Configuration GetConfigurationObject(const IRemoteConfiguration& remote) {
        return Build<Configuration>([&](std::string_view name) { return remote.GetRemoteConfigJsonValue(name); });
    }
    template <class Configuration>
    static Configuration ConvertToCustomClass(const std::map<std::string, std::string>& values) {
        return Build<Configuration>([&](std::string_view name) {
            auto found = values.find(std::string(name));
            return found == values.end() ? std::string() : found->second;
        });
    }
    template <class T> static T DeserializeJson(std::string_view text) {
        T value{};
        std::vector<std::string> faults;
        FromJson(text, value, &faults);
        Report(faults);
        return value;
    }

    // All sheets as a server would hold them: for each configuration, by its name, an object with its members. Lists
    // and objects are written as texts in it.
    static Task<std::map<std::string, std::string>> ParseAllConfigsToComplexJsonsAsync();

    // Keeps the last of several entries with the same key.
    template <class Entry, class Key> static void DropRepeated(std::vector<Entry>& entries, Key key) {
        for (size_t i = 0; i < entries.size();) {
            auto isSame = [&](const Entry& later) { return std::invoke(key, later) == std::invoke(key, entries[i]); };
            if (std::none_of(entries.begin() + ptrdiff_t(i) + 1, entries.end(), isSame)) {
                ++i;
                continue;
            }
            LogWarning("A later entry has the same key, so this one is dropped: " + ToJson(entries[i]),
                       "Configuration");
            entries.erase(entries.begin() + ptrdiff_t(i));
        }
    }

private:
    template <class Configuration>
    static Configuration Build(const std::function<std::string(std::string_view name)>& valueOf) {
        std::vector<std::string> faults;
        auto configuration = FromRecordValues<Configuration>(valueOf, faults);
        Report(faults);
        return configuration;
    }
    static void Report(const std::vector<std::string>& faults) {
        for (auto& fault : faults) LogError("Remote value " + fault, "Configuration");
    }
};
