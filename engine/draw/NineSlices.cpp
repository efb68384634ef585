#include "engine/draw/DrawList.h"

namespace engine {

using Corner = DrawList::Corner;

namespace {
// Where a nine-slice picture is cut: four lines from the left, four from the top.
struct Grid {
    float X[4], Y[4], U[4], V[4]; // X, Y: places in the object. U, V: places on the page

    // Pictures that are cut only from left to right, like pills, keep their shape at any height.
    static float CornerScale(Rect r, const Sprite& s, float corners) {
        float across = s.Slices.Left + s.Slices.Right, down = s.Slices.Top + s.Slices.Bottom;
        if (down <= 0 && s.H > 0) corners *= r.H / s.H;
        if (across > 0) corners = std::min(corners, r.W / across);
        if (down > 0) corners = std::min(corners, r.H / down);
        return corners;
    }

    Grid(Rect r, const Sprite& s, float corners) {
        float k = CornerScale(r, s, corners);
        const Edges &room = s.Room, &cut = s.Slices;
        float right = r.X + r.W, top = r.Y + r.H;
        float x[4] = {r.X - room.Left * k, r.X + cut.Left * k, right - cut.Right * k, right + room.Right * k};
        float y[4] = {top + room.Top * k, top - cut.Top * k, r.Y + cut.Bottom * k, r.Y - room.Bottom * k};
        float du = (s.U1 - s.U0) / (room.Left + s.W + room.Right), dv = (s.V1 - s.V0) / (room.Top + s.H + room.Bottom);
        float u[4] = {s.U0, s.U0 + (room.Left + cut.Left) * du, s.U1 - (room.Right + cut.Right) * du, s.U1};
        float v[4] = {s.V0, s.V0 + (room.Top + cut.Top) * dv, s.V1 - (room.Bottom + cut.Bottom) * dv, s.V1};
        std::copy_n(x, 4, X), std::copy_n(y, 4, Y), std::copy_n(u, 4, U), std::copy_n(v, 4, V);
    }
    bool Has(int column, int row) const { return X[column + 1] > X[column] && Y[row] > Y[row + 1]; }
    Rect Cell(int column, int row) const {
        return {X[column], Y[row + 1], X[column + 1] - X[column], Y[row] - Y[row + 1]};
    }
    void Place(Corner* q, const Affine& place, int column, int row) const {
        SetCorners(q, place, Cell(column, row));
        SetPicture(q, U[column], V[row], U[column + 1], V[row + 1]);
    }
};
} // namespace

void DrawList::Panel(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint, float corners) {
    Grid grid(rect, sprite, corners);
    bool plain = sprite.PlainMiddle && paint.Grey <= 0 && paint.Flash <= 0 && paint.Glow <= 0 && grid.Has(1, 1);
    if (plain) Solid(place, grid.Cell(1, 1), sprite.MiddleBottom * paint.Tint, sprite.MiddleTop * paint.Tint);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            if (!grid.Has(column, row) || (plain && row == 1 && column == 1)) continue;
            grid.Place(Painted(sprite, paint), place, column, row);
        }
}

void DrawList::Frame(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint, float corners) {
    Grid grid(rect, sprite, corners);
    float wide = (sprite.W - sprite.Slices.Left - sprite.Slices.Right) * corners;
    float high = (sprite.H - sprite.Slices.Top - sprite.Slices.Bottom) * corners;
    for (int cell = 0; cell < 9; cell++) {
        int column = cell % 3, row = cell / 3;
        if (cell == 4 || !grid.Has(column, row)) continue;
        Rect all = grid.Cell(column, row);
        int across = column == 1 ? std::max(1, int(std::lround(all.W / wide))) : 1;
        int down = row == 1 ? std::max(1, int(std::lround(all.H / high))) : 1;
        for (int i = 0; i < across * down; i++) {
            Corner* q = Painted(sprite, paint);
            grid.Place(q, place, column, row);
            float w = all.W / float(across), h = all.H / float(down);
            SetCorners(q, place, {all.X + w * float(i % across), all.Y + h * float(i / across), w, h});
        }
    }
}

void DrawList::Shine(const Affine& place, Rect rect, const Sprite& sprite, float phase, float width, Color color,
                     float corners) {
    constexpr float Slant = 0.45f;
    float way = rect.W + rect.H * Slant + 2 * width, at = rect.X - width + phase * way;
    auto distance = [&](float x, float y) { return (x + (y - rect.Y) * Slant - at) / width; };
    Grid grid(rect, sprite, corners);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            if (!grid.Has(column, row)) continue;
            Rect cell = grid.Cell(column, row);
            float left = cell.X, right = cell.X + cell.W, bottom = cell.Y, top = cell.Y + cell.H;
            if (distance(right, top) < -1 || distance(left, bottom) > 1) continue;
            Corner* q = Quad(Kind::Shine, sprite.Page);
            grid.Place(q, place, column, row);
            for (int i = 0; i < 4; i++) q[i].Ink = Ink(color, 1);
            q[0].P = distance(left, bottom), q[1].P = distance(right, bottom);
            q[2].P = distance(right, top), q[3].P = distance(left, top);
        }
}

} // namespace engine
