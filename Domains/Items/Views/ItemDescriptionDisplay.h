#pragma once
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Items/Views/DetailsUI.h"
#include "engine/scene/Widgets/Label.h"

// What can be done with an ordinary thing: sell it, split it. After a sale it keeps offering the way back until
// something else is selected.
class ItemDescriptionDisplay : public DetailsUI {
public:
    void Created() override;
    void Select(const GridItemPtr& item) override;
    void Unselect() override;
    bool IsAtUndoState() const { return _soldDetails.has_value(); }
    void FullBoardTutorial(); // as it looks when a split finds no room
    DESIGN(DetailsUI, _sellButton, _unmergeButton, _fullBoardButton, _undoButton, _coinValueText, _unmergeValue,
           _descriptionDetails, _sellSound)

private:
    GridItemPtr Shown() const override { return _currentGridItem; }
    void ShowButtons(const BaseGridItem& item);
    void OnClickSellButton();
    void UndoSale();
    void Unmerge();
    void AnimateFullBoard();
    void ShowFullBoard(bool full);

    Ref<Button> _sellButton, _unmergeButton, _undoButton;
    Ref<Object> _fullBoardButton; // for a second in place of the one that splits
    Ref<Label> _coinValueText, _unmergeValue, _descriptionDetails;
    std::string _sellSound;

    GridItemPtr _currentGridItem;
    std::optional<ItemLocationData> _soldDetails; // while the undo button shows
    Running _splitting, _fullBoard;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
};
