/*
 * Pairs a popup type with its priority, and lets callers look one up with a default of their own.
 */
#pragma once
#include "Domains/Data/Popups/PopupType.h"

struct PopupPriority {
    int32_t PopupId = 0;
    ::PopupType PopupType{};
    int32_t Priority = 0;
    FIELDS(PopupId, PopupType, Priority)
    bool operator==(const PopupPriority&) const = default;
};

class IPopupsConfiguration {
public:
    virtual ~IPopupsConfiguration() = default;
    virtual int GetPopupPriority(PopupType type, int defaultPriority) const = 0;
};
