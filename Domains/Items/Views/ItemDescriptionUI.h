#pragma once
#include "Domains/Items/Views/ItemDescriptionDisplay.h"
#include "engine/scene/Widgets/Image.h"

// The bar below the board: what the selected thing is. What can be done with it stands on one of two displays.
class ItemDescriptionUI : public Component, IItemInfoDisplay {
public:
    void Created() override;
    void ShowItemDetails(const GridItemPtr& item);
    DESIGN(Component, _textsParent, _icon, _itemNameText, _itemDetailsText, _firstText, _firstTextButton, _soldItem,
           _rewardBadge, _itemDescriptionDisplay, _caseDescriptionDisplay)

private:
    void Describe(const BaseGridItem& item);
    void ShowRewardBadge();
    void SoldItem();

    Ref<Object> _textsParent, _firstText, _soldItem;
    Ref<Object> _rewardBadge; // the collection is complete, and its gems are not collected yet
    Ref<Image> _icon;
    Ref<Label> _itemNameText, _itemDetailsText;
    Ref<Button> _firstTextButton; // over the texts
    Ref<ItemDescriptionDisplay> _itemDescriptionDisplay;
    Ref<DetailsUI> _caseDescriptionDisplay;
    GridItemPtr _currentGridItem;
    Inject<IPopupManager> _popupManager;
    Inject<IItemsDataProvider> _itemsDataProvider;
};
