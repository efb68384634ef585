#pragma once
#include "Domains/Data/Popups/PopupData.h"

// The lesson that gives one refill away. Only after it videos pay for more.
static constexpr const char* FreeRefillLesson = "free_refill";

class OutOfEnergyPopupData : public PopupData {
public:
    explicit OutOfEnergyPopupData(bool isOutOfEnergy) : IsOOE(isOutOfEnergy) {}
    bool IsOOE; // a case was tapped without energy; false: the player tapped the energy bar
};

class NoAdsPopupData : public PopupData {};
