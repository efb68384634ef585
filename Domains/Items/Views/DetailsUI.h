#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "engine/scene/Button.h"

// One face of the bar below the board. Only the one that describes the selected thing is there at all.
class DetailsUI : public Component, protected IItemInfoDisplay {
public:
    virtual void Select(const GridItemPtr& item) = 0;
    virtual void Unselect() { SetActive(false); }
    void Created() override { Listen(_infoButton->Clicked, &DetailsUI::ShowItemDetails); }
    DESIGN(Component, _infoButton)

protected:
    virtual GridItemPtr Shown() const = 0;
    void ShowItemDetails() {
        if (auto item = Shown()) ShowItemInfo(*_popupManager, item->Id());
    }

    Ref<Button> _infoButton;
    Inject<IPopupManager> _popupManager;
};
