#pragma once
#include "Domains/Data/Popups/PopupData.h"

// The lesson with a free refill. Refills for videos are offered only after it.
static constexpr const char* FreeRefillLesson = "free_refill";

class OutOfEnergyPopupData : public PopupData {
public:
    explicit OutOfEnergyPopupData(bool isOutOfEnergy) : IsOOE(isOutOfEnergy) {}
    bool IsOOE; // true: the player tapped a case without energy; false: the energy bar
};

class NoAdsPopupData : public PopupData {};
