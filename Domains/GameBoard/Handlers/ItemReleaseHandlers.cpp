#include "Domains/GameBoard/Handlers/ItemReleaseHandlers.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"

bool CurrencyItemReleaseHandler::ActivateItem(const GridItemPtr& item) {
    if (!item->PreviouslyClicked()) return false;
    _gridCurrencyItemCollector->CollectGridCurrencyItem(std::static_pointer_cast<CurrencyGridItem>(item));
    return true;
}

bool PackReleaseHandler::ActivateItem(const GridItemPtr& item) {
    auto& pack = static_cast<SpawningGridItem&>(*item);
    if (!pack.PreviouslyClicked() || pack.CurrentMaxOutput() <= 0) return false;
    if (pack.CurrentStatus() == ItemCaseChargingStatus::OutOfItems) return false;
    if (!GridDataProvider->VerifyRoomToSpawn(1, "board")) return false;
    pack.HandleFirstSpawn();
    auto* given = SpawnNextItem(pack, false);
    if (!given) return false;
    ItemObserver::FireEvent<ItemEvent::ItemSpawned>(given);
    if (pack.AvailableSpawnCount() > 0) return true;
    pack.MarkAsEmpty();
    GridDataProvider->RemoveItemFrom(item->Coordinates);
    return true;
}
