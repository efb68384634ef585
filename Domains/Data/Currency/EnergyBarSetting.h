#pragma once

// How energy comes back by itself.
struct EnergyBarSetting {
    uint32_t EnergyAmount = 0;    // given by one charge
    uint32_t ChargePerSecond = 0; // seconds that a charge takes, in spite of the name
    uint32_t MaxEnergy = 0;       // charging stops there; gifts may go beyond
    uint32_t RefillWithGemsCost = 0;

    FIELDS(EnergyAmount, ChargePerSecond, MaxEnergy, RefillWithGemsCost)
    bool operator==(const EnergyBarSetting&) const = default;
};
