#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"

// A set of cells with a fixed order. A new cell takes the place that was vacated last, or the end. Saves list the items
// in this order, and between equal items the first one wins.
class BoardCells {
public:
    BoardCells() { Clear(); }
    void Clear() {
        _places.fill(Nowhere);
        _end = _vacantCount = 0;
    }
    int32_t Count() const { return _end - _vacantCount; }
    bool Contains(Int2 cell) const {
        return IGridDataProvider::IsInsideGrid(cell) && _places[size_t(IndexOf(cell))] != Nowhere;
    }
    void Add(Int2 cell);
    void Remove(Int2 cell);
    template <class Visit> void ForEach(Visit visit) const {
        for (int32_t i = 0; i < _end; ++i)
            if (_cells[size_t(i)] != Nowhere) visit(CellAt(_cells[size_t(i)]));
    }
    std::vector<Int2> List() const;

    static constexpr int32_t Size = IGridDataProvider::Width * IGridDataProvider::Height;
    // Counts the cells column by column.
    static int32_t IndexOf(Int2 cell) { return cell.X * IGridDataProvider::Height + cell.Y; }
    static Int2 CellAt(int32_t index) { return {index / IGridDataProvider::Height, index % IGridDataProvider::Height}; }

private:
    static constexpr int8_t Nowhere = -1;
    std::array<int8_t, Size> _cells;  // the cell at each place
    std::array<int8_t, Size> _places; // the place of each cell
    std::array<int8_t, Size> _vacant; // the free places. The last one is taken first
    int32_t _end = 0, _vacantCount = 0;
};
