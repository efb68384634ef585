#pragma once

// Which cell of an endless grid a square covers most.
class EnhancedGridSnapper {
public:
    static Vec2 GetMostOverlappedCell(Vec2 squareCenter, Vec2 squareSize, Vec2 cellSize); // gives the cell's centre
    static float CalculateOverlap(Vec2 squareCenter, Vec2 squareSize, Vec2 cellCenter, Vec2 cellSize); // an area
};
