#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Popups/PopupType.h"

// A request that waits for its turn. There is at most one for each type.
struct PendingPopup {
    PopupType Type{};
    PopupDataPtr Data;
    int Priority = -1;
    PopupPresentationMode Mode{};
    bool operator<(const PendingPopup& other) const { return Priority < other.Priority; }
    bool operator==(const PendingPopup& other) const { return Type == other.Type; }
};
