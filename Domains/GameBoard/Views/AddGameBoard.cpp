/*
 * Registers what the board needs to run: the release handlers, the controller and the launch
 * service. The handlers share one interface, so they can be looked up together as a group.
 */
#include "Domains/GameBoard/BoardLaunch.h"
#include "Domains/GameBoard/GridController.h"
#include "Domains/GameBoard/Handlers/BoosterItemReleaseHandler.h"
#include "Domains/GameBoard/Handlers/CaseItemReleaseHandler.h"
#include "Domains/GameBoard/Handlers/ItemReleaseHandlers.h"

void AddGameBoard(Services& services) {
    services.Add<GridItemReleaseHandler, IGridItemStrategy>();
    services.Add<BoosterItemReleaseHandler, IGridItemStrategy>();
    services.Add<CaseItemReleaseHandler, IGridItemStrategy>();
    services.Add<GoodyBagItemReleaseHandler, IGridItemStrategy>();
    services.Add<CurrencyItemReleaseHandler, IGridItemStrategy>();
    services.Add<GiftPackItemReleaseHandler, IGridItemStrategy>();
    // One controller answers for three interfaces, so the saved data reaches the same object that
    // runs the board.
    services.Add<GridController, IGridController, IGridCurrencyItemCollector, ISavedDataLoader<BoardSaveData>>();
    services.Add<BoardLaunch>();
}
