/*
 * Decides what a released item does on the board. HandleRelease passes an item without another
 * target to the virtual ActivateItem; otherwise it tries a merge and swaps the two if that fails.
 * The result tells GridController whether the release had an effect: on false, the item goes back
 * to its cell. SpawnNextItem serves derived handlers whose items give out others.
 */
#include "Domains/GameBoard/Handlers/BaseGridItemHandler.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/SpawningGridItem.h"

bool BaseGridItemHandler::HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) {
    if (!draggedItem) return false;
    if (!targetItem || targetItem == draggedItem) return ActivateItem(draggedItem);
    // Copied first, because a merge or swap may change where the items are.
    Int2 from = draggedItem->Coordinates, to = targetItem->Coordinates;
    if (!GridDataProvider->TryMergeItemsAt(from, to)) {
        GridDataProvider->SwapItems(from, to);
        return true;
    }
    SetUserProperty("total_merges", ++PlayerBehavior->History().MergeCount);
    TrySpawnStar(draggedItem->ConfigData(), to);
    return true;
}

// Merging two items of rank 4 or above also gives a star.
void BaseGridItemHandler::TrySpawnStar(const ItemConfig& merged, Int2 cell) {
    static constexpr int32_t MinRankToStars = 4;
    // Stars are left out, so merging them never yields further stars.
    if (merged.Rank < MinRankToStars || merged.ItemCollectionType == ItemCollectionType::Stars) return;
    if (!FtueDataProvider->IsFeatureActive(FeatureType::SpawnedStars, CurrentEpisode->CurrentEpisodeId())) return;
    auto* star = ItemsDataProvider->GetItemOfRankAndCollection(1, ItemCollectionType::Stars);
    auto free = GridDataProvider->GetNearestEmptyCell(cell);
    if (!star || !free) return;
    LogGameEvent("star_spawned", {{"item_id", star->ID}}, AnalyticsHandlerType::Mixpanel);
    GridDataProvider->SpawnItemAt(*free, cell, star, false, false);
}

const ItemConfig* BaseGridItemHandler::SpawnNextItem(SpawningGridItem& giver, bool allowOverride) {
    // Only a look: the giver loses nothing if the item is unknown or no cell is free.
    auto id = giver.PeekItemToSpawn();
    auto* item = id ? ItemsDataProvider->GetItem(*id) : nullptr;
    auto free = GridDataProvider->GetNearestEmptyCell(giver.Coordinates);
    if (!item || !free) return nullptr;
    giver.PopRandomItemToSpawn(); // first, because a lesson may refill the case when the new item appears
    giver.FirstTimeSpawned = true;
    GridDataProvider->SpawnItemAt(*free, giver.Coordinates, item, false, allowOverride);
    return item;
}
