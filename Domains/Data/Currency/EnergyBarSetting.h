#pragma once

// How energy recharges.
struct EnergyBarSetting {
    uint32_t EnergyAmount = 0;    // energy for each charge
    uint32_t ChargePerSecond = 0; // seconds for each charge, despite the name
    uint32_t MaxEnergy = 0;       // charging stops here; gifts may exceed this
    uint32_t RefillWithGemsCost = 0;

    FIELDS(EnergyAmount, ChargePerSecond, MaxEnergy, RefillWithGemsCost)
    bool operator==(const EnergyBarSetting&) const = default;
};
