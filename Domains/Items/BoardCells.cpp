/*
 * Keeps the table of places and the table of cells in step, with a stack of vacated places.
 */
#include "Domains/Items/BoardCells.h"

void BoardCells::Add(Int2 cell) {
    if (Contains(cell)) return;
    auto index = int8_t(IndexOf(cell));
    // If the cells at places 0 and then 1 were removed, the next new cell takes place 1 and the
    // one after it place 0.
    auto place = _vacantCount > 0 ? _vacant[size_t(--_vacantCount)] : int8_t(_end++);
    _cells[size_t(place)] = index;
    _places[size_t(index)] = place;
}

void BoardCells::Remove(Int2 cell) {
    if (!Contains(cell)) return;
    auto& place = _places[size_t(IndexOf(cell))];
    _cells[size_t(place)] = Nowhere;
    _vacant[size_t(_vacantCount++)] = place;
    place = Nowhere;
    // An emptied set forgets its vacated places and fills up from place 0 again.
    if (Count() == 0) Clear();
}

std::vector<Int2> BoardCells::List() const {
    std::vector<Int2> cells;
    cells.reserve(size_t(Count()));
    ForEach([&](Int2 cell) { cells.push_back(cell); });
    return cells;
}
