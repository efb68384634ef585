#pragma once
#include "engine/core/Preferences.h"

// Something that happened once on this device, whoever plays.
class FirstTimeBool {
public:
    explicit FirstTimeBool(std::string key) : _key(std::move(key)) {}
    bool Active() const { return Preferences::Plain().Int(_key) == 1; }
    void Completed() { Preferences::Plain().Set(_key, 1); }

private:
    std::string _key;
};
