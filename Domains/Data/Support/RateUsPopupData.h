#pragma once
#include "Domains/Data/Popups/IFreeMoment.h"

ENUM(RateUsTriggerType, FirstOutfitClaimed, SecondOutfitClaimed, FirstSbClaimed, SbClaimed, Debug)

// The success that the popup follows.
struct RateUsPopupData : WaitingPopupData {
    RateUsTriggerType TriggerType;
    explicit RateUsPopupData(RateUsTriggerType triggerType)
        : WaitingPopupData(0, std::string(EnumTableOf<RateUsTriggerType>().ByValue(int(triggerType))->Name)),
          TriggerType(triggerType) {}
};
