/*
 * Covers the closed cells of the board with their parts of one picture and takes the parts away
 * when cells are revealed. _revealedCells says which cells are open, and _covered holds how opaque
 * the paper over an open cell still is. Draw reads _covered only for revealed cells and paints all
 * others fully.
 */
#include "Domains/GameBoard/Views/GridRevealer.h"
#include "engine/draw/DrawList.h"

bool GridRevealer::IsCellRevealed(int32_t x, int32_t y) const {
    return IGridDataProvider::IsInsideGrid({x, y}) && _revealedCells[size_t(y)][size_t(x)];
}

bool GridRevealer::RevealCells(const std::vector<Int2>& cells, bool doAnimate) {
    // The fade lowers every entry of _covered. An old one at 0.3 would pull newly revealed cells
    // from 1 straight down to 0.3, so it has to end first.
    _currentAnimation.Finish();
    bool any = false;
    for (auto cell : cells) {
        // Skipping open cells keeps their paper from coming back, and a cell listed twice counts
        // once.
        if (!IGridDataProvider::IsInsideGrid(cell) || IsCellRevealed(cell.X, cell.Y)) continue;
        _revealedCells[size_t(cell.Y)][size_t(cell.X)] = any = true;
        _covered[size_t(cell.Y)][size_t(cell.X)] = doAnimate ? 1 : 0;
    }
    if (!any || !doAnimate) return any;
    auto opening = Animate(1, 0, _revealDuration, [this](float left) {
        // The minimum keeps cells that are already clear at 0 while the fade starts again from 1.
        for (auto& row : _covered)
            for (float& covered : row) covered = std::min(covered, left);
    });
    _currentAnimation = Play(std::move(opening).Ease(Ease::InOutSine));
    return true;
}

void GridRevealer::RevealAllCells() {
    std::vector<Int2> all;
    for (int32_t y = 0; y < Height; ++y)
        for (int32_t x = 0; x < Width; ++x) all.push_back({x, y});
    RevealCells(all, false);
}

void GridRevealer::ResetGrid() {
    _currentAnimation.Finish();
    // _covered can keep its old values, because closed cells don't use it and RevealCells sets it
    // again.
    _revealedCells = {};
}

void GridRevealer::Draw(DrawList& list, const DrawContext& context) {
    if (!_topLayer) return;
    Vec2 size{context.Area.W / Width, context.Area.H / Height};
    for (int32_t y = 0; y < Height; ++y)
        for (int32_t x = 0; x < Width; ++x) {
            Rect place{context.Area.X + float(x) * size.X, context.Area.Y + float(y) * size.Y, size.X, size.Y};
            float covered = IsCellRevealed(x, y) ? _covered[size_t(y)][size_t(x)] : 1;
            if (covered > 0) DrawPaper(list, context, {x, y}, place, covered);
        }
}

// Draws the cell's own part of the picture.
void GridRevealer::DrawPaper(DrawList& list, const DrawContext& context, Int2 cell, Rect place, float alpha) const {
    Sprite piece = *_topLayer;
    float u = (_topLayer->U1 - _topLayer->U0) / Width, v = (_topLayer->V1 - _topLayer->V0) / Height;
    piece.U0 += u * float(cell.X);
    piece.U1 = piece.U0 + u;
    // Rows are counted from the V1 end of the picture. With V from 0 to 1 and 4 rows, row 1 gets
    // 0.5 to 0.75.
    piece.V1 -= v * float(cell.Y);
    piece.V0 = piece.V1 - v;
    piece.Room = {};
    list.Image(context.Matrix, place, piece, {Color().Faded(alpha * context.Alpha)});
}

COMPONENT(GridRevealer)
