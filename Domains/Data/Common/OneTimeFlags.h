#pragma once
#include "engine/core/Preferences.h"

#include <span>

struct OneTimeFlag {
    bool Active = false;
    std::string Key;
    FIELDS(Active AS("on"), Key AS("k"))
    bool operator==(const OneTimeFlag&) const = default;

    // Older games kept some flags among the preferences of the device: such a one moves in here, whatever the value.
    static OneTimeFlag New(const std::string& key, bool initialValue) {
        auto& old = Preferences::Plain();
        if (!old.Has(key)) return {initialValue, key};
        bool active = old.Int(key) == 1;
        old.Delete(key);
        return {active, key};
    }
};

// What has happened once for this player: a step was seen, a gift was claimed. A key that was ever asked about has an
// entry; keys are compared exactly.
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
    // Known keys get their entry before play starts; those that exist keep their state.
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

// The same for services: whoever holds flags answers for them.
class IOneTimeBool {
public:
    virtual ~IOneTimeBool() = default;
    virtual void CompleteByKey(const std::string& key) = 0;
    virtual bool IsCompletedKey(const std::string& key) = 0;
    virtual void ResetByKey(const std::string& key) = 0;
};
