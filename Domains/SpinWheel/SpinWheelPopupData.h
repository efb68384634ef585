/*
 * Carries what the wheel's two popups need to open: the caller fills the data in the constructor
 * and hands it to the popup manager.
 */
#pragma once
#include "Domains/Data/Popups/IPopup.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

class SpinWheelPopupData : public PopupData {
public:
    // The member below has the name of its type, so the type needs the leading :: here.
    SpinWheelPopupData(::SpinWheelType type, std::string triggerName, bool isFakePopup = false)
        : SpinWheelType(type), TriggerName(std::move(triggerName)), IsFakePopup(isFakePopup) {}
    ::SpinWheelType SpinWheelType;
    std::string TriggerName; // for analytics
    bool IsFakePopup;        // for developers: pays nothing
};

class SpinWheelMessagePopupData : public PopupData {
public:
    SpinWheelMessagePopupData(SpinWheelEpisodeProgression step, int32_t episodeId, bool isAlert)
        : Step(step), EpisodeId(episodeId), IsAlert(isAlert) {}
    SpinWheelEpisodeProgression Step;
    int32_t EpisodeId; // the player's current episode
    bool IsAlert;      // true: the wheel is near
};
