#pragma once
#include "engine/core/Preferences.h"

// Something that happens only once on this device, whichever game is played.
class FirstTimeBool {
public:
    explicit FirstTimeBool(std::string key) : _key(std::move(key)) {}
    bool Active() const { return Preferences::Plain().Int(_key) == 1; }
    void Completed() { Preferences::Plain().Set(_key, 1); }

private:
    std::string _key;
};
