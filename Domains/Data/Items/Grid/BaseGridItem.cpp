/*
 * Gives board items their shared behaviour: they answer questions from their catalogue entry, pass
 * on changes of state and turn themselves into saved data. Setters store the new value before they
 * announce it, so whoever reacts already finds it in the item. The wardrobe functions build on
 * GetItemSaveData and Load, so both places save the same state.
 */
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"

int32_t BaseGridItem::Id() const { return _config->ID; }
bool BaseGridItem::IsBoxItem() const { return _config->IsBoxItem(); }
int32_t BaseGridItem::MaxRank() const { return ItemsDataProvider->GetMaxRank(_config->ItemCollectionType); }
bool BaseGridItem::IsAtMaxRank() const { return ItemsDataProvider->IsAtMaxRank(_config); }

void BaseGridItem::SetTaskReadyStatus(ItemTaskReadyStatus status) {
    _taskReadyStatus = status;
    OnTaskReadyStatus(status);
}

void BaseGridItem::HighlightItem(bool highlight) {
    _highlighted = highlight;
    OnHighlight(highlight);
}

void BaseGridItem::Release() {
    // Read before SetDragged(false), so that OnRelease can still tell the end of a drag from a
    // plain release.
    bool wasDragged = _dragged;
    SetDragged(false);
    OnRelease(wasDragged);
}

// Fills in only id and cell; the rest keeps its defaults, such as round 0 and an empty list of
// items to spawn.
GridItemSaveData BaseGridItem::GetItemSaveData() const { return {.ID = Id(), .X = Coordinates.X, .Y = Coordinates.Y}; }

// ---- in the wardrobe: the same values with other names, and without a cell

StorageSaveData BaseGridItem::GetStorageSaveData() const {
    auto saved = GetItemSaveData();
    // The task status comes from the item itself, because the board's data has no field for it.
    // The list can be moved since `saved` is a local copy.
    return {.ID = saved.ID,
            .AvailableItemsToSpawn = std::move(saved.AvailableItemsToSpawn),
            .CurrentTime = saved.CurrentTime,
            .SaveTimestamp = saved.SaveTimestamp,
            .CurrentRound = saved.CurrentRound,
            .ItemCaseChargingStatus = saved.ItemCaseChargingStatus,
            .BoostedCount = saved.BoostedCount,
            .TaskReadyStatus = _taskReadyStatus,
            .IsInLockedProgression = saved.IsInLockedProgression,
            .RoundEndTimestamp = saved.RoundEndTimestamp,
            .FirstRoundSpawnTimestamp = saved.FirstRoundSpawnTimestamp};
}

void BaseGridItem::LoadFromStorage(const StorageSaveData& stored) {
    // Id and cell keep their defaults here, so Load can't take them from this data.
    Load({.AvailableItemsToSpawn = stored.AvailableItemsToSpawn,
          .BoostedCount = stored.BoostedCount,
          .CurrentRound = stored.CurrentRound,
          .CurrentTime = stored.CurrentTime,
          .ItemCaseChargingStatus = stored.ItemCaseChargingStatus,
          .SaveTimestamp = stored.SaveTimestamp,
          .IsInLockedProgression = stored.IsInLockedProgression,
          .RoundEndTimestamp = stored.RoundEndTimestamp,
          .FirstRoundSpawnTimestamp = stored.FirstRoundSpawnTimestamp});
}

std::optional<ItemLocationData> ItemLocationData::Of(const GridItemPtr& item) {
    // No item gives an empty result. Otherwise the state is captured at this moment, while the
    // catalogue entry is passed by address.
    if (!item) return {};
    return ItemLocationData{item->Coordinates, &item->ConfigData(), item->GetItemSaveData()};
}
