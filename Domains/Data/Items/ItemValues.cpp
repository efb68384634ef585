/*
 * Captures a board item's cell, configuration and save data; null gives nothing.
 */
#include "Domains/Data/Items/Grid/BaseGridItem.h"

std::optional<ItemLocationData> ItemLocationData::Of(const GridItemPtr& item) {
    if (!item) return {};
    return ItemLocationData{item->Coordinates, &item->ConfigData(), item->GetItemSaveData()};
}
