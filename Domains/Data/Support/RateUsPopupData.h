#pragma once
#include "Domains/Data/Popups/PopupData.h"

ENUM(RateUsTriggerType, FirstOutfitClaimed, SecondOutfitClaimed, FirstSbClaimed, SbClaimed, Debug)

// What the player has just succeeded in.
struct RateUsPopupData : PopupData {
    RateUsTriggerType TriggerType;
    explicit RateUsPopupData(RateUsTriggerType triggerType) : TriggerType(triggerType) {}
};
