#include "Domains/GameBoard/Views/GridRevealer.h"
#include "engine/draw/DrawList.h"

bool GridRevealer::IsCellRevealed(int32_t x, int32_t y) const {
    return IGridDataProvider::IsInsideGrid({x, y}) && _revealedCells[size_t(y)][size_t(x)];
}

bool GridRevealer::RevealCells(const std::vector<Int2>& cells, bool doAnimate) {
    _currentAnimation.Finish();
    bool any = false;
    for (auto cell : cells) {
        if (!IGridDataProvider::IsInsideGrid(cell) || IsCellRevealed(cell.X, cell.Y)) continue;
        _revealedCells[size_t(cell.Y)][size_t(cell.X)] = any = true;
        _covered[size_t(cell.Y)][size_t(cell.X)] = doAnimate ? 1 : 0;
    }
    if (!any || !doAnimate) return any;
    auto opening = Animate(1, 0, _revealDuration, [this](float left) {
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
    _revealedCells = {};
}

// Only where none of the three cells around the corner is open.
bool GridRevealer::ShouldRoundCorner(int32_t x, int32_t y, int32_t right, int32_t up) const {
    return !IsCellRevealed(x + right, y) && !IsCellRevealed(x, y + up) && !IsCellRevealed(x + right, y + up);
}

void GridRevealer::Draw(DrawList& list, const DrawContext& context) {
    if (!_topLayer) return;
    Vec2 size{context.Area.W / Width, context.Area.H / Height};
    for (int32_t y = 0; y < Height; ++y)
        for (int32_t x = 0; x < Width; ++x) {
            Rect place{context.Area.X + float(x) * size.X, context.Area.Y + float(y) * size.Y, size.X, size.Y};
            bool open = IsCellRevealed(x, y);
            float covered = open ? _covered[size_t(y)][size_t(x)] : 1;
            if (covered > 0) DrawPaper(list, context, {x, y}, place, covered);
            if (open) DrawCorners(list, context, {x, y}, place);
        }
}

// The cell's own piece of the picture.
void GridRevealer::DrawPaper(DrawList& list, const DrawContext& context, Int2 cell, Rect place, float alpha) const {
    Sprite piece = *_topLayer;
    float u = (_topLayer->U1 - _topLayer->U0) / Width, v = (_topLayer->V1 - _topLayer->V0) / Height;
    piece.U0 += u * float(cell.X);
    piece.U1 = piece.U0 + u;
    piece.V1 -= v * float(cell.Y);
    piece.V0 = piece.V1 - v;
    piece.Room = {};
    list.Image(context.Matrix, place, piece, {Color().Faded(alpha * context.Alpha)});
}

void GridRevealer::DrawCorners(DrawList& list, const DrawContext& context, Int2 cell, Rect place) const {
    if (!_corner) return;
    for (int32_t right : {-1, 1})
        for (int32_t up : {-1, 1}) {
            if (!ShouldRoundCorner(cell.X, cell.Y, right, up)) continue;
            Vec2 at{right > 0 ? place.X + place.W : place.X, up > 0 ? place.Y + place.H : place.Y};
            Affine turned = context.Matrix * Affine{float(right), 0, 0, float(up), at.X, at.Y};
            list.Image(turned, {-_cornerRadius, -_cornerRadius, _cornerRadius, _cornerRadius}, *_corner,
                       {Color().Faded(context.Alpha)});
        }
}
COMPONENT(GridRevealer)
