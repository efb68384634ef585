#pragma once
#include "Domains/Data/Popups/IPopup.h"

// Shows popups, one over the other, and keeps the others waiting. While one is open the board takes no input and the
// navigation is locked. Nobody shows or hides a popup's view directly.
class IPopupManager {
public:
    virtual ~IPopupManager() = default;
    Event<bool> OnToggleAnyPopupUi; // one was opened, or closed
    Event<PopupType, bool> OnPopupEvent;
    Event<PopupType, const PopupDataPtr&> OnPopupOpenEvent;

    // The smaller priority comes first; below 1 the type's own counts. Requests for blocked types are dropped.
    virtual void PresentPopup(PopupType type, PopupDataPtr data = {}, int priority = -1,
                              PopupPresentationMode mode = PopupPresentationMode::Single) = 0;
    // Over whatever is open, at once. One that is open already stays as it is.
    void PresentAbove(PopupType type, PopupDataPtr data = {}) {
        PresentPopup(type, std::move(data), -1, PopupPresentationMode::AdditiveSingle);
    }
    // Waits for its turn even if nothing is open.
    virtual void EnqueuePopup(PopupType type, PopupDataPtr data = {}, int priority = -1,
                              PopupPresentationMode mode = PopupPresentationMode::Single) = 0;
    virtual void ClosePopup(PopupType type) = 0;       // wherever it is among the open ones
    virtual void DestroyPopup(PopupType type) = 0;     // the next request makes its view anew
    virtual void CancelOpenAction(PopupType type) = 0; // its view gives up opening
    virtual void CancelPopupsQueue() = 0;
    virtual void CancelPendingPopupsOfType(PopupType type) = 0;

    virtual std::optional<PopupType> CurrentPresentedPopup() const = 0; // the one on top
    virtual bool IsPresentingAnyPopup() const = 0;
    virtual bool IsPresentingPopupOfType(PopupType type) const = 0; // on top or below
    virtual bool IsPresentingAnyPopupOfTypes(const std::vector<PopupType>& types) const = 0;
    virtual int GetPendingPopupsCount() const = 0; // open ones too

    virtual bool IsPopupBlocked(PopupType type) const = 0;
    virtual void BlockPopupsOfType(PopupType type) = 0;
    virtual void UnblockPopupsOfType(PopupType type) = 0;
    virtual void BlockAllPopupsExcept(const std::vector<PopupType>& types) = 0;
    virtual void UnblockAllPopupsExcept(const std::vector<PopupType>& types) = 0; // blocked are these and no others
    virtual void BlockCloseForPopupsOfType(PopupType type) = 0;
    virtual void UnblockCloseForPopupsOfType(PopupType type) = 0;
    virtual void UnblockClosePopups() = 0;
    virtual bool IsCloseBlocked(PopupType type) const = 0;

    // Only for views the manager cannot find by itself. The first one of a type stays.
    virtual void Register(PopupType type, Ref<IPopup> popup) = 0;
    virtual void Unregister(PopupType type) = 0;
};
