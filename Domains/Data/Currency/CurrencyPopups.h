#pragma once
#include "Domains/Data/Popups/PopupData.h"

class OutOfEnergyPopupData : public PopupData {
public:
    explicit OutOfEnergyPopupData(bool isOutOfEnergy) : IsOOE(isOutOfEnergy) {}
    bool IsOOE; // a case was tapped without energy; false: the player tapped the energy bar
};

class NoAdsPopupData : public PopupData {};
