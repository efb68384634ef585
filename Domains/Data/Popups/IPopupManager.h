#pragma once
#include "Domains/Data/Popups/IPopup.h"

// Shows popups one above the other, and keeps others waiting. While a popup is open, the board takes no input and the
// navigation is locked. All popups have to be opened and closed through this interface.
class IPopupManager {
public:
    virtual ~IPopupManager() = default;
    Event<bool> OnToggleAnyPopupUi; // true: a popup has opened; false: closed
    Event<PopupType, bool> OnPopupEvent;
    Event<PopupType, const PopupDataPtr&> OnPopupOpenEvent;

    // Smaller priorities come first. Below 1, the type's own priority is used. Requests for blocked types are dropped.
    virtual void PresentPopup(PopupType type, PopupDataPtr data = {}, int priority = -1,
                              PopupPresentationMode mode = PopupPresentationMode::Single) = 0;
    // At once, above everything that is open. Does nothing if this popup is already open.
    void PresentAbove(PopupType type, PopupDataPtr data = {}) {
        PresentPopup(type, std::move(data), -1, PopupPresentationMode::AdditiveSingle);
    }
    // Waits for its turn even if nothing is open.
    virtual void EnqueuePopup(PopupType type, PopupDataPtr data = {}, int priority = -1,
                              PopupPresentationMode mode = PopupPresentationMode::Single) = 0;
    virtual void ClosePopup(PopupType type) = 0;       // closes the popup even if others are above it
    virtual void DestroyPopup(PopupType type) = 0;     // the next request creates a new view
    virtual void CancelOpenAction(PopupType type) = 0; // called by a view that doesn't open
    virtual void CancelPopupsQueue() = 0;
    virtual void CancelPendingPopupsOfType(PopupType type) = 0;

    virtual std::optional<PopupType> CurrentPresentedPopup() const = 0; // the topmost popup
    virtual bool IsPresentingAnyPopup() const = 0;
    virtual bool IsPresentingPopupOfType(PopupType type) const = 0; // even if it isn't the topmost
    virtual bool IsPresentingAnyPopupOfTypes(const std::vector<PopupType>& types) const = 0;
    virtual int GetPendingPopupsCount() const = 0; // including open popups

    virtual bool IsPopupBlocked(PopupType type) const = 0;
    virtual void BlockPopupsOfType(PopupType type) = 0;
    virtual void UnblockPopupsOfType(PopupType type) = 0;
    virtual void BlockAllPopupsExcept(const std::vector<PopupType>& types) = 0;
    virtual void UnblockAllPopupsExcept(const std::vector<PopupType>& types) = 0; // from now on, only these are blocked
    virtual void BlockCloseForPopupsOfType(PopupType type) = 0;
    virtual void UnblockCloseForPopupsOfType(PopupType type) = 0;
    virtual void UnblockClosePopups() = 0;
    virtual bool IsCloseBlocked(PopupType type) const = 0;

    // Only for views that the manager can't find by itself. A second view of the same type is ignored.
    virtual void Register(PopupType type, Ref<IPopup> popup) = 0;
    virtual void Unregister(PopupType type) = 0;
};
