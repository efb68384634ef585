#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/GameBoard/Handlers/GridItemReleaseStrategyPicker.h"

class SpawningGridItem;

// What all items have in common: dropped on another one they merge or change places. A tap uses an item, but only one
// that was selected before: the first tap selects it.
class BaseGridItemHandler : public Service, public IGridItemStrategy {
public:
    std::type_index Key() const override { return _key; }
    bool HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) override;

protected:
    explicit BaseGridItemHandler(std::type_index key) : _key(key) {}
    virtual bool ActivateItem(const GridItemPtr&) { return false; }

    // Onto the nearest free cell. Null: there is nothing left in it, or no room.
    const ItemConfig* SpawnNextItem(SpawningGridItem& giver, bool allowOverride);
    int32_t Episode() const { return CurrentEpisode->CurrentEpisodeId(); }

    Inject<IGridDataProvider> GridDataProvider;
    Inject<IItemsDataProvider> ItemsDataProvider;
    Inject<IPlayerBehavior> PlayerBehavior;
    Inject<IFtueDataProvider> FtueDataProvider;
    Inject<ICurrentEpisode> CurrentEpisode;

private:
    void TrySpawnStar(const ItemConfig& merged, Int2 cell);
    std::type_index _key;
};
