#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Items/GridDataProvider.h"

static constexpr Int2 Directions[] = {Int2::Left, Int2::Right, Int2::Up, Int2::Down};

// ---- items and cells

GridItemPtr GridDataProvider::GetItemAt(Int2 coordinates) const {
    return IsInsideGrid(coordinates) ? _items[size_t(BoardCells::IndexOf(coordinates))] : nullptr;
}

std::vector<GridItemPtr> GridDataProvider::GetItems() const {
    std::vector<GridItemPtr> items;
    items.reserve(size_t(GridItemsCount()));
    _occupiedCells.ForEach([&](Int2 cell) { items.push_back(GetItemAt(cell)); });
    return items;
}

int32_t GridDataProvider::CountItems(int32_t itemId) const {
    return int32_t(std::ranges::count_if(_items, [&](auto& item) { return item && item->Id() == itemId; }));
}

bool GridDataProvider::HasItem(int32_t itemId, int32_t count) const { return CountItems(itemId) >= count; }

std::vector<Int2> GridDataProvider::GetUnlockedCoordinates() const {
    std::vector<Int2> cells;
    _occupiedCells.ForEach([&](Int2 cell) {
        if (!GetItemAt(cell)->IsBoxItem()) cells.push_back(cell);
    });
    _freeCells.ForEach([&](Int2 cell) { cells.push_back(cell); });
    return cells;
}

// ---- around a cell

std::vector<Int2> GridDataProvider::GetNeighborCoordinates(Int2 centre, uint32_t radius) const {
    auto reach = int32_t(radius);
    std::vector<Int2> cells;
    for (int32_t x = -reach; x <= reach; ++x)
        for (int32_t y = -reach; y <= reach; ++y)
            for (auto step : Directions) {
                auto cell = centre.Offset(x + step.X, y + step.Y);
                if (std::ranges::find(cells, cell) == cells.end()) cells.push_back(cell);
            }
    return cells;
}

std::vector<Int2> GridDataProvider::GetEmptyNeighbors(Int2 coordinates) const {
    auto cells = GetNeighborCoordinates(coordinates, 0);
    std::erase_if(cells, [this](Int2 cell) { return !IsFreeSpace(cell); });
    return cells;
}

std::vector<GridItemPtr> GridDataProvider::GetNeighborItems(Int2 coordinates, uint32_t radius) const {
    std::vector<GridItemPtr> items;
    for (auto cell : GetNeighborCoordinates(coordinates, radius))
        if (auto item = GetItemAt(cell)) items.push_back(item);
    return items;
}

// Counts steps, not distance. Among equally near cells, the upper one comes first, then left, right and down.
std::optional<Int2> GridDataProvider::GetNearestEmptyCell(Int2 coordinates) const {
    std::vector<Int2> queue{coordinates};
    std::array<bool, BoardCells::Size> seen{};
    for (size_t next = 0; next < queue.size(); ++next) {
        auto cell = queue[next];
        if (IsFreeSpace(cell)) return cell;
        for (auto step : {Int2::Up, Int2::Left, Int2::Right, Int2::Down}) {
            auto neighbour = cell.Offset(step.X, step.Y);
            if (!IsInsideGrid(neighbour) || std::exchange(seen[size_t(BoardCells::IndexOf(neighbour))], true)) continue;
            queue.push_back(neighbour);
        }
    }
    return {};
}

// ---- what can merge

bool GridDataProvider::AreMergeableItems(const GridItemPtr& a, const GridItemPtr& b) const {
    if (_mergesAndDragBlocked || !a || !b) return false;
    auto &first = a->ConfigData(), &second = b->ConfigData();
    return first.Rank == second.Rank && first.ItemCollectionType == second.ItemCollectionType &&
           first.ItemCollectionType != ItemCollectionType::GoodyBags && !a->IsAtMaxRank();
}

std::vector<GridItemPtr> GridDataProvider::GetItemsMergeableWith(const GridItemPtr& item) const {
    auto items = GetItems();
    std::erase_if(items, [&](auto& other) { return other == item || !AreMergeableItems(item, other); });
    return items;
}

std::vector<GridItemPtr> GridDataProvider::GetItemsMergeableWith(const ItemConfig* item) const {
    if (!item || _mergesAndDragBlocked || item->ItemCollectionType == ItemCollectionType::GoodyBags ||
        _itemsDataProvider->IsAtMaxRank(item))
        return {};
    return FindItemsWithId(item->ID);
}

bool GridDataProvider::AreAnyMergesAvailable() const {
    auto items = GetItems();
    for (size_t i = 0; i < items.size(); ++i)
        for (size_t k = i + 1; k < items.size(); ++k)
            if (AreMergeableItems(items[i], items[k])) return true;
    return false;
}

// ---- cases

bool GridDataProvider::AllCasesAreEmpty() const {
    return GetGridItems<CaseGridItem>([](auto& item) { return item.Available(); }).empty();
}

bool GridDataProvider::AreCasesEmptyForDepartmentType(ItemDepartmentType department) const {
    auto cases = GetGridItems<CaseGridItem>([&](auto& item) {
        return std::ranges::any_of(item.ConfigData().CaseSpawnData, [&](auto& output) {
            return _itemsDataProvider->IsOfDepartmentType(output.ID, department);
        });
    });
    return !cases.empty() && std::ranges::none_of(cases, [](auto& item) { return item->Available(); });
}
