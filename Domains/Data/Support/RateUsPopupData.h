#pragma once
#include "Domains/Data/Popups/IFreeMoment.h"

ENUM(RateUsTriggerType, FirstOutfitClaimed, SecondOutfitClaimed, FirstSbClaimed, SbClaimed, Debug)

// What the player has just succeeded in.
struct RateUsPopupData : WaitingPopupData {
    RateUsTriggerType TriggerType;
    explicit RateUsPopupData(RateUsTriggerType triggerType)
        : WaitingPopupData(0, std::string(EnumTableOf<RateUsTriggerType>().ByValue(int(triggerType))->Name)),
          TriggerType(triggerType) {}
};
