#include "Domains/GameBoard/Handlers/BaseGridItemHandler.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"

bool BaseGridItemHandler::HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) {
    if (!draggedItem) return false;
    if (!targetItem || targetItem == draggedItem) return ActivateItem(draggedItem);
    Int2 from = draggedItem->Coordinates, to = targetItem->Coordinates;
    if (!GridDataProvider->TryMergeItemsAt(from, to)) {
        GridDataProvider->SwapItems(from, to);
        return true;
    }
    SetUserProperty("total_merges", ++PlayerBehavior->History().MergeCount);
    TrySpawnStar(draggedItem->ConfigData(), to);
    return true;
}

// Merges of good items pay a star.
void BaseGridItemHandler::TrySpawnStar(const ItemConfig& merged, Int2 cell) {
    static constexpr int32_t MinRankToStars = 4;
    if (merged.Rank < MinRankToStars || merged.ItemCollectionType == ItemCollectionType::Stars) return;
    if (!FtueDataProvider->IsFeatureActive(FeatureType::SpawnedStars, CurrentEpisode->CurrentEpisodeId())) return;
    auto* star = ItemsDataProvider->GetItemOfRankAndCollection(1, ItemCollectionType::Stars);
    auto free = GridDataProvider->GetNearestEmptyCell(cell);
    if (!star || !free) return;
    LogGameEvent("star_spawned", {{"item_id", star->ID}}, AnalyticsHandlerType::Mixpanel);
    GridDataProvider->SpawnItemAt(*free, cell, star, false, false);
}

bool BaseGridItemHandler::Spawn(const GridItemPtr& source, const ItemConfig* item, bool allowOverride) {
    auto free = GridDataProvider->GetNearestEmptyCell(source->Coordinates);
    return free && item && GridDataProvider->SpawnItemAt(*free, source->Coordinates, item, false, allowOverride);
}
