#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Popups/PopupType.h"

// A popup as the manager sees it. A view that cannot open after all calls IPopupManager::CancelOpenAction.
class IPopup {
public:
    virtual ~IPopup() = default;
    virtual PopupType Type() const = 0;
    virtual void Open() = 0;
    virtual void Open(PopupDataPtr data) = 0;
    virtual void ClosePopup() = 0;                  // the view alone; for the manager to call
    virtual bool StopsPlay() const { return true; } // false: the board takes touches while it is open
};
