#pragma once
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Items/Views/DetailsUI.h"
#include "engine/scene/Widgets/Label.h"

// The buttons to sell or split an ordinary thing. After a sale, players can undo it until they select something else.
class ItemDescriptionDisplay : public DetailsUI {
public:
    void Created() override;
    void Select(const GridItemPtr& item) override;
    void Unselect() override;
    bool IsAtUndoState() const { return _soldDetails.has_value(); }
    void FullBoardTutorial(); // looks as if there were no room to split an item
    DESIGN(DetailsUI, _sellButton, _unmergeButton, _fullBoardButton, _undoButton, _coinValueText, _unmergeValue,
           _descriptionDetails, _sellSound)

private:
    GridItemPtr Shown() const override { return _currentGridItem; }
    bool MaySell() const;
    void ShowButtons(const BaseGridItem& item);
    void OnClickSellButton();
    void UndoSale();
    void PauseSales();
    void Unmerge();
    void AnimateFullBoard();
    void ShowFullBoard(bool full);

    Ref<Button> _sellButton, _unmergeButton, _undoButton;
    Ref<Object> _fullBoardButton; // replaces the unmerge button for a second
    Ref<Label> _coinValueText, _unmergeValue, _descriptionDetails;
    std::string _sellSound;

    GridItemPtr _currentGridItem;
    std::optional<ItemLocationData> _soldDetails; // set while the undo button is shown
    Running _fullBoard;
    Running _salePause; // after an undo, until the finger has paused for 0.6 s or players select something else
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
};
