#pragma once

// Finds the cell of an endless grid that a square covers most.
class EnhancedGridSnapper {
public:
    static Vec2 GetMostOverlappedCell(Vec2 squareCenter, Vec2 squareSize, Vec2 cellSize); // returns the cell's centre
    // Returns an area.
    static float CalculateOverlap(Vec2 squareCenter, Vec2 squareSize, Vec2 cellCenter, Vec2 cellSize);
};
