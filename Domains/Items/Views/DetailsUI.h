#pragma once
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "engine/scene/Button.h"

// Buttons and hints in the bar below the board. There is one display for cases and one for other things. Only the one
// for the selected thing is active.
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
