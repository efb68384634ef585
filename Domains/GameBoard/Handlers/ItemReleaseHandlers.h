#pragma once
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Grid/Packs.h"
#include "Domains/Data/Items/Interfaces/IGridController.h"
#include "Domains/GameBoard/Handlers/BaseGridItemHandler.h"

class GridItemReleaseHandler final : public BaseGridItemHandler {
public:
    GridItemReleaseHandler() : BaseGridItemHandler(typeid(GridItem)) {}
};

// A tap adds the item's value to the balance.
class CurrencyItemReleaseHandler final : public BaseGridItemHandler {
public:
    CurrencyItemReleaseHandler() : BaseGridItemHandler(typeid(CurrencyGridItem)) {}

private:
    bool ActivateItem(const GridItemPtr& item) override;
    Inject<IGridCurrencyItemCollector> _gridCurrencyItemCollector;
};

// Gift packs and goody bags give one item for each tap, and disappear when they are empty.
class PackReleaseHandler : public BaseGridItemHandler {
protected:
    using BaseGridItemHandler::BaseGridItemHandler;
    bool ActivateItem(const GridItemPtr& item) override;
};
class GiftPackItemReleaseHandler final : public PackReleaseHandler {
public:
    GiftPackItemReleaseHandler() : PackReleaseHandler(typeid(GiftPackGridItem)) {}
};
class GoodyBagItemReleaseHandler final : public PackReleaseHandler {
public:
    GoodyBagItemReleaseHandler() : PackReleaseHandler(typeid(GoodyBagGridItem)) {}
};
