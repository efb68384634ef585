#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"

// The only maker of board items: the kind follows from the catalogue entry.
class GridItemFactory {
public:
    static GridItemPtr CreateGridItem(Int2 position, const ItemConfig& config);
};
