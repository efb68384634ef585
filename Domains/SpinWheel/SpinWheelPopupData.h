#pragma once
#include "Domains/Data/Popups/IPopup.h"
#include "Domains/Data/SpinWheel/Configs/SpinWheelConfiguration.h"

class SpinWheelPopupData : public PopupData {
public:
    SpinWheelPopupData(::SpinWheelType type, std::string triggerName, bool isFakePopup = false)
        : SpinWheelType(type), TriggerName(std::move(triggerName)), IsFakePopup(isFakePopup) {}
    ::SpinWheelType SpinWheelType;
    std::string TriggerName; // for analytics
    bool IsFakePopup;        // only looks so: nothing is paid
};
