#pragma once

class IWardrobeConfiguration {
public:
    virtual ~IWardrobeConfiguration() = default;
    virtual int32_t MaxWardrobeSlots() const = 0; // of a new player
};
