#pragma once
#include "Domains/Data/Location/IViewContainerService.h"
#include "Domains/Data/Popups/PopupType.h"

// Where a popup's view comes from and where it is placed.
struct PopupReference {
    PopupType Popup{};
    std::string Template;
    ViewContainerType Container = ViewContainerType::Popups;
    FIELDS(Popup, Template, Container)
};

class IPopupsAssetsProvider {
public:
    virtual ~IPopupsAssetsProvider() = default;
    virtual std::optional<PopupReference> GetPopup(PopupType type) const = 0; // empty if there is no such popup
    virtual bool IsPopupExcluded(PopupType a, PopupType b) const = 0;         // true if the two are never open together
    virtual bool IsPopupAllowedWith(PopupType type, PopupType open) const = 0; // whether it may open above the other
};
