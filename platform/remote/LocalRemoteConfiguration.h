#pragma once
#include "platform/remote/IRemoteConfiguration.h"

// Serves values from the game's own content, which is read when the services start.
class LocalRemoteConfiguration : public Service, public IRemoteConfiguration {
public:
    using Values = std::map<std::string, std::string>;
    explicit LocalRemoteConfiguration(Values (*read)()) : _read(read) {}
    void Start() override { _values = _read(); }

    std::string GetRemoteConfigStringValue(std::string_view key) const override {
        auto found = _values.find(std::string(key));
        return found == _values.end() ? std::string() : found->second;
    }
    bool HasRemoteConfigKey(std::string_view key) const override { return _values.contains(std::string(key)); }
    void Replace(const Values& newer) { // adds values that are new, too. Empty ones replace nothing
        for (auto& [name, value] : newer)
            if (!value.empty()) _values[name] = value;
    }

private:
    Values (*_read)();
    Values _values;
};
