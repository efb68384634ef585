#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Popups/PopupType.h"

// A popup as the manager sees it. A view that has nothing to show calls IPopupManager::CancelOpenAction instead of
// opening.
class IPopup {
public:
    virtual ~IPopup() = default;
    virtual PopupType Type() const = 0;
    virtual void Open() = 0;
    virtual void Open(PopupDataPtr data) = 0;
    virtual void ClosePopup() = 0;                  // hides only the view. Called by the manager
    virtual bool StopsPlay() const { return true; } // false: players can use the board while it is open
};
