#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"

// Creates all board items. The type depends on the catalogue entry.
class GridItemFactory {
public:
    static GridItemPtr CreateGridItem(Int2 position, const ItemConfig& config);
};
