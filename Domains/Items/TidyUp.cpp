#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Items/GridDataProvider.h"
#include "engine/core/Log.h"

// Each department gets columns of its own from the left, in this order.
static constexpr ItemDepartmentType DepartmentPriorities[] = {
    ItemDepartmentType::Outfit,      ItemDepartmentType::Footwear, ItemDepartmentType::MakeUp, ItemDepartmentType::Hair,
    ItemDepartmentType::Accessories, ItemDepartmentType::Currency, ItemDepartmentType::Gifts};

namespace {
constexpr int32_t Columns = IGridDataProvider::Width, Rows = IGridDataProvider::Height;

struct TidyUpSortingGroup {
    std::vector<GridItemPtr> Items;
    int32_t ColumnStartIndex = 0, ColumnEndIndex = 0;

    // Cases first, then what the tasks need, then the rest. Each of them by collection, the highest rank first.
    void SortItemsBy(const std::set<int32_t>& neededTaskItems) {
        Items = EnumerableExtensions::SortedDown(Items, [&](const GridItemPtr& item) {
            auto& config = item->ConfigData();
            bool isCase = config.ItemType == ItemCollectionGroupType::CaseItems;
            int kind = isCase ? 2 : neededTaskItems.contains(config.ID) ? 1 : 0;
            return std::tuple(kind, -int(config.ItemCollectionType), config.Rank);
        });
    }
    size_t Capacity() const { return size_t((ColumnEndIndex - ColumnStartIndex + 1) * Rows); }
};

class Tidier {
public:
    explicit Tidier(std::vector<GridItemPtr> items, const std::set<int32_t>& neededTaskItems);
    GridLayout Layout;

private:
    void MakeGroups(std::vector<GridItemPtr>& items);
    void FillColumns(const TidyUpSortingGroup& group);
    void PlaceOverflow(const TidyUpSortingGroup& group);
    void FindFreeCells(int32_t column, size_t count, std::vector<Int2>& cells) const;
    void Place(const GridItemPtr& item, Int2 cell) {
        Layout.emplace_back(cell, item);
        _taken.Add(cell);
    }
    std::vector<TidyUpSortingGroup> _groups;
    BoardCells _taken;
};

void Tidier::MakeGroups(std::vector<GridItemPtr>& items) {
    for (auto department : DepartmentPriorities) {
        TidyUpSortingGroup group;
        std::erase_if(items, [&](auto& item) {
            if (item->ConfigData().ItemDepartmentType != department) return false;
            group.Items.push_back(item);
            return true;
        });
        if (!group.Items.empty()) _groups.push_back(std::move(group));
    }
}

// Items that don't fit into their group's columns take any free cells, and so do items without a department.
Tidier::Tidier(std::vector<GridItemPtr> items, const std::set<int32_t>& neededTaskItems) {
    MakeGroups(items);
    int32_t start = 0, last = Columns - int32_t(_groups.size()); // each of the later groups needs a column
    for (auto& group : _groups) {
        group.SortItemsBy(neededTaskItems);
        auto needed = (int32_t(group.Items.size()) + Rows - 1) / Rows;
        group.ColumnStartIndex = start;
        group.ColumnEndIndex = std::min(last++, start + needed - 1);
        start = group.ColumnEndIndex + 1;
        FillColumns(group);
    }
    for (size_t i = _groups.size(); i-- > 0;) PlaceOverflow(_groups[i]);
    for (int32_t i = 0; !items.empty(); ++i)
        if (auto cell = BoardCells::CellAt(i); !_taken.Contains(cell)) {
            Place(items.front(), cell);
            items.erase(items.begin());
        }
}

void Tidier::FillColumns(const TidyUpSortingGroup& group) {
    for (size_t i = 0; i < std::min(group.Items.size(), group.Capacity()); ++i)
        Place(group.Items[i], {group.ColumnStartIndex + int32_t(i) / Rows, int32_t(i) % Rows});
}

void Tidier::FindFreeCells(int32_t column, size_t count, std::vector<Int2>& cells) const {
    for (int32_t row = Rows - 1; row >= 0 && cells.size() < count; --row)
        if (!_taken.Contains({column, row})) cells.push_back({column, row});
}

// Uses the top of the columns to the left, then of those to the right.
void Tidier::PlaceOverflow(const TidyUpSortingGroup& group) {
    if (group.Items.size() <= group.Capacity()) return;
    auto count = group.Items.size() - group.Capacity();
    std::vector<Int2> cells;
    for (int32_t column = group.ColumnStartIndex - 1; column >= 0; --column) FindFreeCells(column, count, cells);
    for (int32_t column = group.ColumnStartIndex + 1; column < Columns; ++column) FindFreeCells(column, count, cells);
    std::ranges::sort(cells, std::greater{});
    for (size_t i = 0; i < count; ++i) Place(group.Items[group.Capacity() + i], cells[i]);
}
} // namespace

bool GridDataProvider::CanTidyUp() const {
    return GridItemsCount() > 0 && std::ranges::none_of(_items, [](auto& item) { return item && item->IsBoxItem(); });
}

GridLayout GridDataProvider::TryGetTidyUpResult(const std::set<int32_t>& neededTaskItems) const {
    return CanTidyUp() ? Tidier(GetItems(), neededTaskItems).Layout : GridLayout{};
}

// True if the layout has each item of the board exactly once, and each on a cell of its own.
bool GridDataProvider::FitsBoard(const GridLayout& layout) const {
    std::set<Int2> cells;
    std::set<GridItemPtr> items;
    for (auto& [cell, item] : layout) {
        if (!item || !IsInsideGrid(cell) || GetItemAt(item->Coordinates) != item) return false;
        cells.insert(cell);
        items.insert(item);
    }
    return cells.size() == layout.size() && items.size() == layout.size() && GridItemsCount() == int32_t(layout.size());
}

bool GridDataProvider::ApplyTidyUpResult(const GridLayout& layout) {
    if (layout.empty()) return false;
    if (!FitsBoard(layout)) {
        LogError("The board has changed, so it can't be tidied up as planned", "GridDataProvider");
        return false;
    }
    ClearGrid();
    for (auto& [cell, item] : layout) {
        item->Unselect();
        Place(item, cell);
    }
    for (auto& [cell, item] : layout) ReleaseItem(item);
    ItemsReorganized(layout);
    return true;
}

void GridDataProvider::MessUp() {
    if (!CanTidyUp()) return;
    std::vector<Int2> cells;
    for (int32_t i = 0; i < BoardCells::Size; ++i) cells.push_back(BoardCells::CellAt(i));
    EnumerableExtensions::ShuffleInPlace(cells);
    GridLayout layout;
    for (auto& item : GetItems()) layout.emplace_back(cells[layout.size()], item);
    ApplyTidyUpResult(layout);
}
