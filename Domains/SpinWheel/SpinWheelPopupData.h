#pragma once
#include "Domains/Data/Popups/IPopup.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

class SpinWheelPopupData : public PopupData {
public:
    SpinWheelPopupData(::SpinWheelType type, std::string triggerName, bool isFakePopup = false)
        : SpinWheelType(type), TriggerName(std::move(triggerName)), IsFakePopup(isFakePopup) {}
    ::SpinWheelType SpinWheelType;
    std::string TriggerName; // for analytics
    bool IsFakePopup;        // only looks so: nothing is paid
};

class SpinWheelMessagePopupData : public PopupData {
public:
    SpinWheelMessagePopupData(SpinWheelEpisodeProgression step, bool isAlert) : Step(step), IsAlert(isAlert) {}
    SpinWheelEpisodeProgression Step;
    bool IsAlert; // the wheel is near
};
