#pragma once
#include "Domains/Data/Items/Interfaces/IGridView.h"

class CurrencyGridItem;

// Turns touches into moves, merges and taps on the board, and tells the view what has changed. It lives for the whole
// run; the board scene binds its view when it is created, before any item is drawn, and binds null when it ends.
class IGridController {
public:
    virtual ~IGridController() = default;
    virtual void BindView(IGridView* view) = 0;
    virtual void CancelDragAndRelease(GridItemPtr item, bool unselect) = 0;        // back to its own cell
    virtual void TriggerFullBoard(bool tellOthers, const std::string& source) = 0; // nothing without a view
};

class IGridCurrencyItemCollector {
public:
    virtual ~IGridCurrencyItemCollector() = default;
    virtual void CollectGridCurrencyItem(const std::shared_ptr<CurrencyGridItem>& item) = 0;
};
