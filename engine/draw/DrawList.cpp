#include "engine/draw/DrawList.h"

namespace engine {

using Corner = DrawList::Corner;
using Kind = DrawList::Kind;

Clip Clip::Within(const Clip& outer) const {
    Rect a = Area, b = outer.Area;
    float x = std::max(a.X, b.X), y = std::max(a.Y, b.Y);
    float right = std::min(a.X + a.W, b.X + b.W), top = std::min(a.Y + a.H, b.Y + b.H);
    return {{x, y, std::max(0.f, right - x), std::max(0.f, top - y)}, Radius, Fade};
}

Color Ink(Color c, float glow) {
    auto part = [a = c.A](int value) { return uint8_t((value * a + 127) / 255); };
    return {part(c.R), part(c.G), part(c.B), glow > 0 ? uint8_t(float(c.A) * (1 - glow)) : c.A};
}

void DrawList::Clear() {
    _corners.clear();
    _runs.clear();
    _hidden.clear();
    _clips.assign(1, {});
}

void DrawList::SetClip(const Clip& clip) {
    uint32_t last = uint32_t(_clips.size() - 1);
    if (last > 0 && (_runs.empty() || _runs.back().Clip != last)) _clips.pop_back(); // nothing was drawn with it
    if (!(clip == _clips.back())) _clips.push_back(clip);
}

Corner* DrawList::Quad(Kind kind, PageId page, bool opaque) {
    Run run{uint32_t(Quads()), kind, page, opaque, uint32_t(_clips.size() - 1)};
    if (!_runs.empty() && kind == Kind::Plain && _runs.back().What == Kind::Tinted) run.What = Kind::Tinted;
    if (_runs.empty() || !_runs.back().SameCall(run)) _runs.push_back({run.First, kind, page, opaque, run.Clip});
    _corners.resize(_corners.size() + 4);
    return &_corners[_corners.size() - 4];
}

void SetCorners(Corner* q, const Affine& place, Rect r) {
    Vec2 at = place({r.X, r.Y}), across{place.A * r.W, place.B * r.W}, up{place.C * r.H, place.D * r.H};
    q[0].X = at.X, q[0].Y = at.Y;
    q[1].X = at.X + across.X, q[1].Y = at.Y + across.Y;
    q[2].X = at.X + across.X + up.X, q[2].Y = at.Y + across.Y + up.Y;
    q[3].X = at.X + up.X, q[3].Y = at.Y + up.Y;
}

static void SetPicture(Corner* q, float u0, float v0, float u1, float v1) {
    q[0].U = u0, q[0].V = v1;
    q[1].U = u1, q[1].V = v1;
    q[2].U = u1, q[2].V = v0;
    q[3].U = u0, q[3].V = v0;
}

static void SetPaint(Corner* q, Color ink, float p = 0, float k = 0) {
    for (int i = 0; i < 4; i++) q[i].Ink = ink, q[i].P = p, q[i].Q = k;
}

static Kind KindFor(const Paint& paint) {
    if (paint.Grey > 0 || paint.Flash > 0) return Kind::Toned;
    return paint.Tint == Color{} && paint.Glow <= 0 ? Kind::Plain : Kind::Tinted;
}

static bool IsOpaque(const Sprite& sprite, const Paint& paint) {
    return sprite.Opaque >= 1 && paint.Tint.A == 255 && paint.Glow <= 0;
}

void DrawList::Solid(const Affine& place, Rect rect, Color bottom, Color top) {
    if (!bottom.A && !top.A) return;
    bool opaque = bottom.A == 255 && top.A == 255;
    Corner* q = Quad(Kind::Solid, 0, opaque);
    if (opaque) Hide(place, rect);
    SetCorners(q, place, rect);
    SetPaint(q, Ink(bottom));
    q[2].Ink = q[3].Ink = Ink(top);
}

// The rectangle with the room around it, when the whole picture is stretched.
static Rect WithRoom(Rect r, const Sprite& s) {
    float kx = s.W > 0 ? r.W / s.W : 1, ky = s.H > 0 ? r.H / s.H : 1;
    return {r.X - s.Room.Left * kx, r.Y - s.Room.Bottom * ky, r.W + (s.Room.Left + s.Room.Right) * kx,
            r.H + (s.Room.Top + s.Room.Bottom) * ky};
}

void DrawList::Image(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint) {
    Corner* q = Quad(KindFor(paint), sprite.Page, IsOpaque(sprite, paint));
    Rect all = WithRoom(rect, sprite);
    SetCorners(q, place, all);
    SetPicture(q, sprite.U0, sprite.V0, sprite.U1, sprite.V1);
    SetPaint(q, Ink(paint.Tint, paint.Glow), paint.Grey, paint.Flash);
    if (sprite.Opaque <= 0 || paint.Tint.A < 255 || paint.Glow > 0) return;
    Vec2 middle = all.Centre(), size = Vec2{all.W, all.H} * sprite.Opaque;
    Hide(place, {middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y});
}

void DrawList::Hide(const Affine& place, Rect rect) {
    constexpr float Worth = 1; // the screen has 56: many small ones cost more than they save
    if (place.B != 0 || place.C != 0 || place.A * rect.W * place.D * rect.H < Worth || CurrentClip().Cuts()) return;
    Vec2 low = place({rect.X, rect.Y}), high = place({rect.X + rect.W, rect.Y + rect.H});
    if (Quads() > 1) _hidden.push_back({{low.X, low.Y, high.X, high.Y}, Quads() - 1}); // the first is the background
}

// Empty runs stay: their pages are wanted again as soon as the popup over them closes.
void DrawList::DropHidden() {
    auto isHidden = [this](size_t quad) {
        const Corner* q = &_corners[quad * 4];
        auto [left, right] = std::minmax({q[0].X, q[1].X, q[2].X, q[3].X});
        auto [low, high] = std::minmax({q[0].Y, q[1].Y, q[2].Y, q[3].Y});
        return std::ranges::any_of(_hidden, [&](const Hidden& by) {
            const Box& b = by.Area;
            return quad < by.Before && left >= b.Left && right <= b.Right && low >= b.Low && high <= b.High;
        });
    };
    size_t kept = 0, quad = 0;
    for (size_t i = 0; i < _runs.size(); i++) {
        size_t end = i + 1 < _runs.size() ? _runs[i + 1].First : Quads();
        _runs[i].First = uint32_t(kept);
        for (; quad < end; quad++)
            if (!quad || !isHidden(quad)) std::copy_n(&_corners[quad * 4], 4, &_corners[kept++ * 4]);
    }
    _corners.resize(kept * 4);
}

void DrawList::CutOut(Box hole, std::vector<Box>& boxes) {
    for (size_t i = boxes.size(); i-- > 0;) {
        Box b = boxes[i];
        float left = std::max(b.Left, hole.Left), right = std::min(b.Right, hole.Right);
        float low = std::max(b.Low, hole.Low), high = std::min(b.High, hole.High);
        if (left >= right || low >= high) continue;
        boxes.erase(boxes.begin() + ptrdiff_t(i));
        if (low > b.Low) boxes.push_back({b.Left, b.Low, b.Right, low});
        if (high < b.High) boxes.push_back({b.Left, high, b.Right, b.High});
        if (left > b.Left) boxes.push_back({b.Left, low, left, high});
        if (right < b.Right) boxes.push_back({right, low, b.Right, high});
    }
}

void DrawList::LeaveOutHidden() {
    if (_hidden.empty()) return;
    DropHidden();
    CutBackground();
    _hidden.clear();
}

void DrawList::CutBackground() {
    if (!_runs[0].Opaque || _runs[0].What == Kind::Solid) return; // plain colour costs next to nothing
    Corner low = _corners[0], high = _corners[2];
    if (low.Y != _corners[1].Y) return; // turned
    std::vector<Box> boxes{{low.X, low.Y, high.X, high.Y}};
    constexpr float Step = 0.25f; // what only breathes always cuts the same, and the background stays as it is
    auto up = [](float at) { return std::ceil(at / Step) * Step; };
    auto down = [](float at) { return std::floor(at / Step) * Step; };
    for (const auto& [by, before] : _hidden) CutOut({up(by.Left), up(by.Low), down(by.Right), down(by.High)}, boxes);
    if (boxes.empty()) boxes.push_back({});
    _corners.insert(_corners.begin(), (boxes.size() - 1) * 4, low);
    for (size_t i = 1; i < _runs.size(); i++) _runs[i].First += uint32_t(boxes.size() - 1);
    float du = (high.U - low.U) / (high.X - low.X), dv = (high.V - low.V) / (high.Y - low.Y);
    for (size_t i = 0; i < boxes.size(); i++) {
        const Box& b = boxes[i];
        Vec2 at[4] = {{b.Left, b.Low}, {b.Right, b.Low}, {b.Right, b.High}, {b.Left, b.High}};
        for (size_t k = 0; k < 4; k++) {
            Corner& corner = _corners[i * 4 + k] = low;
            corner.X = at[k].X, corner.Y = at[k].Y;
            corner.U = low.U + (at[k].X - low.X) * du, corner.V = low.V + (at[k].Y - low.Y) * dv;
        }
    }
}

void DrawList::Fill(const Affine& place, Rect r, const Sprite& sprite, Side from, float amount, const Paint& paint) {
    if (amount <= 0) return;
    if (amount >= 1) return Image(place, r, sprite, paint);
    Rect all = WithRoom(r, sprite), part = all;
    switch (from) {
    case Side::Left: part.W = r.X + r.W * amount - all.X; break;
    case Side::Right: part.X = r.X + r.W * (1 - amount), part.W = all.X + all.W - part.X; break;
    case Side::Bottom: part.H = r.Y + r.H * amount - all.Y; break;
    case Side::Top: part.Y = r.Y + r.H * (1 - amount), part.H = all.Y + all.H - part.Y; break;
    }
    float du = (sprite.U1 - sprite.U0) / all.W, dv = (sprite.V1 - sprite.V0) / all.H;
    float u = sprite.U0 + (part.X - all.X) * du, v = sprite.V1 - (part.Y - all.Y) * dv;
    Corner* q = Quad(KindFor(paint), sprite.Page, IsOpaque(sprite, paint));
    SetCorners(q, place, part);
    SetPicture(q, u, v - part.H * dv, u + part.W * du, v);
    SetPaint(q, Ink(paint.Tint, paint.Glow), paint.Grey, paint.Flash);
}

// Where a clock's hand leaves the square from 0,0 to 1,1.
static Vec2 HandEnd(float degrees) {
    float turn = degrees * Radians, x = std::sin(turn), y = std::cos(turn);
    float k = 0.5f / std::max(std::fabs(x), std::fabs(y));
    return {0.5f + x * k, 0.5f + y * k};
}

// The points a clock's hand passes at the edge of the square: its start, the corners on its way, its end.
static std::vector<Vec2> HandPath(float start, float degrees) {
    std::vector<Vec2> path{HandEnd(start)};
    float first = std::floor((start - 45) / 90) * 90 + 135;
    for (float corner = first; corner < start + degrees; corner += 90) path.push_back(HandEnd(corner));
    path.push_back(HandEnd(start + degrees));
    return path;
}

void DrawList::FillRadial(const Affine& place, Rect rect, const Sprite& sprite, float amount, const Paint& paint,
                          float start, bool clockwise) {
    if (amount <= 0) return;
    if (amount >= 1) return Image(place, rect, sprite, paint);
    auto path = HandPath(clockwise ? start : start - 360 * amount, 360 * amount);
    Rect all = WithRoom(rect, sprite);
    for (size_t i = 0; i + 1 < path.size(); i += 2) {
        Vec2 points[4] = {{0.5f, 0.5f}, path[i], path[i + 1], path[std::min(i + 2, path.size() - 1)]};
        Corner* q = Quad(KindFor(paint), sprite.Page);
        SetPaint(q, Ink(paint.Tint, paint.Glow), paint.Grey, paint.Flash);
        for (int k = 0; k < 4; k++) {
            Vec2 at = place({all.X + points[k].X * all.W, all.Y + points[k].Y * all.H});
            q[k].X = at.X, q[k].Y = at.Y;
            q[k].U = Mix(sprite.U0, sprite.U1, points[k].X), q[k].V = Mix(sprite.V1, sprite.V0, points[k].Y);
        }
    }
}

namespace {
// The lines that cut a nine-slice picture, from the left and from the top: in the world and on the page.
struct Grid {
    float X[4], Y[4], U[4], V[4];

    // Parts that are cut only across, like pills, keep their shape at any height.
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
    Color ink = Ink(paint.Tint, paint.Glow);
    bool plain = sprite.PlainMiddle && paint.Grey <= 0 && paint.Flash <= 0 && paint.Glow <= 0 && grid.Has(1, 1);
    if (plain) Solid(place, grid.Cell(1, 1), sprite.MiddleBottom * paint.Tint, sprite.MiddleTop * paint.Tint);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            if (!grid.Has(column, row) || (plain && row == 1 && column == 1)) continue;
            Corner* q = Quad(KindFor(paint), sprite.Page, IsOpaque(sprite, paint));
            grid.Place(q, place, column, row);
            SetPaint(q, ink, paint.Grey, paint.Flash);
        }
}

void DrawList::Frame(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint, float corners) {
    Grid grid(rect, sprite, corners);
    Color ink = Ink(paint.Tint, paint.Glow);
    float wide = (sprite.W - sprite.Slices.Left - sprite.Slices.Right) * corners;
    float high = (sprite.H - sprite.Slices.Top - sprite.Slices.Bottom) * corners;
    for (int cell = 0; cell < 9; cell++) {
        int column = cell % 3, row = cell / 3;
        if (cell == 4 || !grid.Has(column, row)) continue;
        Rect all = grid.Cell(column, row);
        int across = column == 1 ? std::max(1, int(std::lround(all.W / wide))) : 1;
        int down = row == 1 ? std::max(1, int(std::lround(all.H / high))) : 1;
        for (int i = 0; i < across * down; i++) {
            Corner* q = Quad(KindFor(paint), sprite.Page);
            grid.Place(q, place, column, row);
            float w = all.W / float(across), h = all.H / float(down);
            SetCorners(q, place, {all.X + w * float(i % across), all.Y + h * float(i / across), w, h});
            SetPaint(q, ink, paint.Grey, paint.Flash);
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
            SetPaint(q, Ink(color, 1));
            q[0].P = distance(left, bottom), q[1].P = distance(right, bottom);
            q[2].P = distance(right, top), q[3].P = distance(left, top);
        }
}

} // namespace engine
