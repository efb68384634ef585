#pragma once
#include "Domains/Items/Views/ItemDescriptionDisplay.h"
#include "engine/scene/Widgets/Image.h"

// The bar below the board. It describes the selected thing, and one of two displays has the buttons for it.
class ItemDescriptionUI : public Component, IItemInfoDisplay {
public:
    void Created() override;
    void ShowItemDetails(const GridItemPtr& item);
    DESIGN(Component, _textsParent, _icon, _itemNameText, _itemDetailsText, _firstText, _firstTextButton, _soldItem,
           _soldFor, _rewardBadge, _itemDescriptionDisplay, _caseDescriptionDisplay)

private:
    void Describe(const BaseGridItem& item);
    void ShowRewardBadge();
    void SoldItem(const GridItemPtr& item);

    Ref<Object> _textsParent, _firstText, _soldItem;
    Ref<Object> _rewardBadge; // visible while the gems for a complete collection wait
    Ref<Image> _icon;
    Ref<Label> _itemNameText, _itemDetailsText, _soldFor;
    Ref<Button> _firstTextButton; // covers the texts
    Ref<ItemDescriptionDisplay> _itemDescriptionDisplay;
    Ref<DetailsUI> _caseDescriptionDisplay;
    GridItemPtr _currentGridItem;
    Inject<IPopupManager> _popupManager;
    Inject<IItemsDataProvider> _itemsDataProvider;
};
