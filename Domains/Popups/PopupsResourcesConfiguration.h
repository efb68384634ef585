#pragma once
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"

// A popup's template has the name of its type: templates/popups/PiggyBank.xml. content/values/popups.json lists the
// exceptions: other templates or places, popups that are never open together, and popups above which only certain
// others may open.
class PopupsResourcesConfiguration : public Service, public IPopupsAssetsProvider {
public:
    PopupsResourcesConfiguration();
    explicit PopupsResourcesConfiguration(std::string_view json);

    std::optional<PopupReference> GetPopup(PopupType type) const override;
    bool IsPopupExcluded(PopupType a, PopupType b) const override;
    bool IsPopupAllowedWith(PopupType type, PopupType open) const override;

private:
    struct PopupTypeRelations {
        ::PopupType PopupType{};
        std::vector<::PopupType> RelatedPopups;
        FIELDS(PopupType, RelatedPopups)
    };
    struct Table {
        std::vector<PopupReference> Popups;
        std::vector<std::vector<PopupType>> MutuallyExclusivePopups;
        std::vector<PopupTypeRelations> LockedRelatedPopups;
        FIELDS(Popups, MutuallyExclusivePopups, LockedRelatedPopups)
    };
    Table _table;
};
