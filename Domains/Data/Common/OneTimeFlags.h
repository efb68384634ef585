#pragma once
#include "engine/core/Preferences.h"

#include <span>

struct OneTimeFlag {
    bool Active = false;
    std::string Key;
    FIELDS(Active AS("on"), Key AS("k"))
    bool operator==(const OneTimeFlag&) const = default;

    // Older versions kept some flags in the preferences of the device. Such a flag moves here and keeps its value.
    static OneTimeFlag New(const std::string& key, bool initialValue) {
        auto& old = Preferences::Plain();
        if (!old.Has(key)) return {initialValue, key};
        bool active = old.Int(key) == 1;
        old.Delete(key);
        return {active, key};
    }
};

// Things that happen only once for a player, like seeing a step or claiming a gift. Every key that was ever asked for
// has an entry.
struct OneTimeFlags {
    std::map<std::string, OneTimeFlag> OneTimeFlagsMap;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(OneTimeFlagsMap AS("flg"), PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const OneTimeFlags&) const = default;

    void CompleteByKey(const std::string& key) { Ensure(key).Active = true; }
    bool IsCompletedKey(const std::string& key) { return Ensure(key).Active; }
    void ResetByKey(const std::string& key) { Ensure(key).Active = false; }
    // Adds entries for all known keys before play starts. Existing entries keep their state.
    void GenerateWithKeys(bool initialValue, std::span<const std::string_view> keys) {
        for (auto key : keys) Ensure(std::string(key), initialValue);
    }

private:
    OneTimeFlag& Ensure(const std::string& key, bool initialValue = false) {
        auto known = OneTimeFlagsMap.find(key);
        if (known != OneTimeFlagsMap.end()) return known->second;
        return OneTimeFlagsMap[key] = OneTimeFlag::New(key, initialValue);
    }
};

// A service that has such flags.
class IOneTimeBool {
public:
    virtual ~IOneTimeBool() = default;
    virtual void CompleteByKey(const std::string& key) = 0;
    virtual bool IsCompletedKey(const std::string& key) = 0;
    virtual void ResetByKey(const std::string& key) = 0;
};
