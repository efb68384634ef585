#pragma once

// Values that we can change for all players without a new version of the game.
class IRemoteConfiguration {
public:
    virtual ~IRemoteConfiguration() = default;
    virtual std::string GetRemoteConfigStringValue(std::string_view key) const = 0; // empty if there is none
    virtual bool HasRemoteConfigKey(std::string_view key) const = 0;

    std::string GetRemoteConfigJsonValue(std::string_view key) const { return GetRemoteConfigStringValue(key); }
    double GetRemoteConfigDoubleValue(std::string_view key) const; // 0 if it isn't a number
    int32_t GetRemoteConfigIntegerValue(std::string_view key) const;
    bool GetRemoteConfigBooleanValue(std::string_view key) const;
};
