#pragma once
#include "Domains/Data/Items/Interfaces/IGridView.h"

class CurrencyGridItem;

// Turns touches into moves, merges and taps on the board, and shows the changes in the view. It exists as long as the
// game runs. The board scene binds its view before it draws any item, and binds null when it ends.
class IGridController {
public:
    virtual ~IGridController() = default;
    virtual void BindView(IGridView* view) = 0;
    virtual void CancelDragAndRelease(GridItemPtr item, bool unselect) = 0;        // the item goes back to its own cell
    virtual void TriggerFullBoard(bool tellOthers, const std::string& source) = 0; // does nothing without a view
};

class IGridCurrencyItemCollector {
public:
    virtual ~IGridCurrencyItemCollector() = default;
    virtual void CollectGridCurrencyItem(const std::shared_ptr<CurrencyGridItem>& item) = 0;
};
