#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/GameBoard/Handlers/GridItemReleaseStrategyPicker.h"

class SpawningGridItem;

// The same for all items: when dropped on another item, they merge or change places. The first tap selects an item, the
// next one uses it.
class BaseGridItemHandler : public Service, public IGridItemStrategy {
public:
    std::type_index Key() const override { return _key; }
    bool HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) override;

protected:
    explicit BaseGridItemHandler(std::type_index key) : _key(key) {}
    virtual bool ActivateItem(const GridItemPtr&) { return false; }

    // Puts the next item on the nearest free cell. Null if the giver is empty or the board is full.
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
