/*
 * Works on a grid whose cell centres lie at multiples of the cell size. Rounding finds the nearest
 * cell, and the largest overlap among it and its eight neighbours decides.
 */
#include "Domains/GameBoard/Utils/EnhancedGridSnapper.h"

Vec2 EnhancedGridSnapper::GetMostOverlappedCell(Vec2 squareCenter, Vec2 squareSize, Vec2 cellSize) {
    Vec2 nearest{std::nearbyint(squareCenter.X / cellSize.X), std::nearbyint(squareCenter.Y / cellSize.Y)}, best;
    float most = std::numeric_limits<float>::lowest();
    for (float x : {-1.f, 0.f, 1.f})
        for (float y : {-1.f, 0.f, 1.f}) {
            Vec2 cell = (nearest + Vec2{x, y}) * cellSize;
            float overlap = CalculateOverlap(squareCenter, squareSize, cell, cellSize);
            // Ties keep the earlier cell, the one with the smaller x, then the smaller y.
            if (overlap > most) most = overlap, best = cell;
        }
    return best;
}

float EnhancedGridSnapper::CalculateOverlap(Vec2 squareCenter, Vec2 squareSize, Vec2 cellCenter, Vec2 cellSize) {
    auto span = [](float a, float aSize, float b, float bSize) {
        // Without the zero, two negative spans would multiply to a positive area.
        return std::max(0.f, std::min(a + aSize / 2, b + bSize / 2) - std::max(a - aSize / 2, b - bSize / 2));
    };
    return span(squareCenter.X, squareSize.X, cellCenter.X, cellSize.X) *
           span(squareCenter.Y, squareSize.Y, cellCenter.Y, cellSize.Y);
}
