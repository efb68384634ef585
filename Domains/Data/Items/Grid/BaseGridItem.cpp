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
    bool wasDragged = _dragged;
    SetDragged(false);
    OnRelease(wasDragged);
}

GridItemSaveData BaseGridItem::GetItemSaveData() const { return {.ID = Id(), .X = Coordinates.X, .Y = Coordinates.Y}; }

StorageSaveData BaseGridItem::GetStorageSaveData() const { return {.ID = Id(), .TaskReadyStatus = _taskReadyStatus}; }
