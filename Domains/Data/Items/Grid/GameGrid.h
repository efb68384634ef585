#pragma once

// Things on cells, and the position of each cell in the world. Columns count from the left, rows from the bottom.
template <class T> class GameGrid {
public:
    GameGrid(int32_t width, int32_t height, Vec2 cellSize, Vec2 origin)
        : _width(width), _height(height), _cellSize(cellSize), _origin(origin), _items(size_t(width * height)) {}

    // The things stay in their cells.
    void SetPlace(Vec2 cellSize, Vec2 origin) { _cellSize = cellSize, _origin = origin; }
    Vec2 CellSize() const { return _cellSize; }

    int32_t GetWidth() const { return _width; }
    int32_t GetHeight() const { return _height; }
    bool InsideGrid(Int2 cell) const { return cell.X >= 0 && cell.X < _width && cell.Y >= 0 && cell.Y < _height; }

    Vec2 GetWorldPosition(Int2 cell) const { return _origin + cell.ToFloat2() * _cellSize; } // its lower left corner
    Vec2 GetAdjustedWorldPosition(Int2 cell) const { return _origin + cell.ToFloat2(0.5f, 0.5f) * _cellSize; }
    Int2 GetCoordinatesFor(Vec2 position) const { return Int2::Floored(InCells(position)); }
    // The centre of a cell has its whole numbers: {2, 3} is the centre of column 2, row 3.
    Vec2 GetFloatCoordinatesForMousePosition(Vec2 position) const { return InCells(position) - Vec2{0.5f, 0.5f}; }

    void SetGridObject(Int2 cell, T item) {
        if (InsideGrid(cell)) _items[IndexOf(cell)] = std::move(item);
    }
    T GetGridObject(Int2 cell) const { return InsideGrid(cell) ? _items[IndexOf(cell)] : T{}; }
    void ClearGrid() { _items.assign(_items.size(), T{}); }
    template <class F> void IterateOnGridItems(F use) const {
        for (auto& item : _items)
            if (item) use(item);
    }
    std::vector<T> GetAllGridItems() const { // returns the items column by column
        return GetGridObjectsWithPredicate([](const T&) { return true; });
    }
    template <class Predicate> std::vector<T> GetGridObjectsWithPredicate(Predicate fits) const {
        std::vector<T> found;
        for (auto& item : _items)
            if (item && fits(item)) found.push_back(item);
        return found;
    }
    template <class Predicate> T GetGridObjectWithPredicate(Predicate fits) const {
        auto found = GetGridObjectsWithPredicate(fits);
        return found.empty() ? T{} : found.front();
    }
    std::array<T, 4> GetNeighbours(Int2 cell) const { // returns the items on the left, above, on the right and below
        return {GetGridObject(cell.Offset(-1, 0)), GetGridObject(cell.Offset(0, 1)), GetGridObject(cell.Offset(1, 0)),
                GetGridObject(cell.Offset(0, -1))};
    }
    // The rings around a cell, from the inside out, for waves that run over the board.
    std::vector<std::vector<T>> GetNeighborsInIterations(Int2 centre, int32_t maxIterations) const {
        std::vector<std::vector<T>> rings(size_t(std::max(maxIterations, 0)));
        for (int32_t x = 0; x < _width; ++x)
            for (int32_t y = 0; y < _height; ++y) {
                int32_t ring = std::max(std::abs(x - centre.X), std::abs(y - centre.Y));
                if (auto item = GetGridObject({x, y}); item && ring >= 1 && ring <= maxIterations)
                    rings[size_t(ring - 1)].push_back(item);
            }
        return rings;
    }

private:
    size_t IndexOf(Int2 cell) const { return size_t(cell.X * _height + cell.Y); }
    Vec2 InCells(Vec2 position) const {
        auto offset = position - _origin;
        return {offset.X / _cellSize.X, offset.Y / _cellSize.Y};
    }

    int32_t _width, _height;
    Vec2 _cellSize, _origin;
    std::vector<T> _items;
};
