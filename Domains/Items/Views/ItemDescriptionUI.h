#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "engine/scene/Button.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// The bar below the board: what the selected thing is, with the buttons to sell and to split it. After a sale it keeps
// offering the way back until something else is selected.
class ItemDescriptionUI : public Component, IItemInfoDisplay {
public:
    void Created() override;
    void ShowItemDetails(const GridItemPtr& item);
    DESIGN(Component, _details, _icon, _itemNameText, _itemDetailsText, _descriptionDetails, _firstText, _sellButton,
           _coinValueText, _unmergeButton, _unmergeValue, _undoButton, _info, _soldItem, _sellSound)

private:
    void Describe(const BaseGridItem& item);
    void ShowButtons(const BaseGridItem& item);
    void OnClickSellButton();
    void UndoSale();
    void Unmerge();
    void ShowDetails();

    Ref<Object> _details, _firstText, _soldItem;
    Ref<Image> _icon;
    Ref<Label> _itemNameText, _itemDetailsText, _descriptionDetails, _coinValueText, _unmergeValue;
    Ref<Button> _sellButton, _unmergeButton, _undoButton, _info;

    std::string _sellSound;
    GridItemPtr _currentGridItem;
    std::optional<ItemLocationData> _soldDetails; // while the undo button shows
    Running _splitting;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IPopupManager> _popupManager;
};
