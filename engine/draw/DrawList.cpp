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
    _covers.clear();
    _clips.assign(1, {});
}

void DrawList::SetClip(const Clip& clip) {
    uint32_t last = uint32_t(_clips.size() - 1);
    if (last > 0 && (_runs.empty() || _runs.back().Clip != last)) _clips.pop_back(); // it was never used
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

void SetPicture(Corner* q, float u0, float v0, float u1, float v1) {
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

Corner* DrawList::Painted(const Sprite& sprite, const Paint& paint) {
    bool opaque = sprite.Opaque >= 1 && paint.Tint.A == 255 && paint.Glow <= 0;
    Corner* q = Quad(KindFor(paint), sprite.Page, opaque);
    SetPaint(q, Ink(paint.Tint, paint.Glow), paint.Grey, paint.Flash);
    return q;
}

void DrawList::Solid(const Affine& place, Rect rect, Color bottom, Color top) {
    if (!bottom.A && !top.A) return;
    bool opaque = bottom.A == 255 && top.A == 255;
    Corner* q = Quad(Kind::Solid, 0, opaque);
    if (opaque) AddCover(place, rect);
    SetCorners(q, place, rect);
    SetPaint(q, Ink(bottom));
    q[2].Ink = q[3].Ink = Ink(top);
}

// The rectangle together with the picture's room, if the whole picture is stretched.
static Rect WithRoom(Rect r, const Sprite& s) {
    float kx = s.W > 0 ? r.W / s.W : 1, ky = s.H > 0 ? r.H / s.H : 1;
    return {r.X - s.Room.Left * kx, r.Y - s.Room.Bottom * ky, r.W + (s.Room.Left + s.Room.Right) * kx,
            r.H + (s.Room.Top + s.Room.Bottom) * ky};
}

void DrawList::Image(const Affine& place, Rect rect, const Sprite& sprite, const Paint& paint) {
    Corner* q = Painted(sprite, paint);
    Rect all = WithRoom(rect, sprite);
    SetCorners(q, place, all);
    SetPicture(q, sprite.U0, sprite.V0, sprite.U1, sprite.V1);
    if (sprite.Opaque <= 0 || paint.Tint.A < 255 || paint.Glow > 0) return;
    Vec2 middle = all.Centre(), size = Vec2{all.W, all.H} * sprite.Opaque;
    AddCover(place, {middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y});
}

void DrawList::Fill(const Affine& place, Rect r, const Sprite& sprite, Side from, float amount, const Paint& paint) {
    if (amount <= 0) return;
    if (amount >= 1) return Image(place, r, sprite, paint);
    Rect all = WithRoom(r, sprite);
    float left = all.X, right = all.X + all.W, bottom = all.Y, top = all.Y + all.H;
    switch (from) {
    case Side::Left: right = std::min(right, r.X + r.W * amount); break;
    case Side::Right: left = std::max(left, r.X + r.W * (1 - amount)); break;
    case Side::Bottom: top = std::min(top, r.Y + r.H * amount); break;
    case Side::Top: bottom = std::max(bottom, r.Y + r.H * (1 - amount)); break;
    }
    if (left >= right || bottom >= top) return; // the picture has empty edges, and more isn't filled yet
    Rect part{left, bottom, right - left, top - bottom};
    float du = (sprite.U1 - sprite.U0) / all.W, dv = (sprite.V1 - sprite.V0) / all.H;
    float u = sprite.U0 + (part.X - all.X) * du, v = sprite.V1 - (part.Y - all.Y) * dv;
    Corner* q = Painted(sprite, paint);
    SetCorners(q, place, part);
    SetPicture(q, u, v - part.H * dv, u + part.W * du, v);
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
        Corner* q = Painted(sprite, paint);
        for (int k = 0; k < 4; k++) {
            Vec2 at = place({all.X + points[k].X * all.W, all.Y + points[k].Y * all.H});
            q[k].X = at.X, q[k].Y = at.Y;
            q[k].U = Mix(sprite.U0, sprite.U1, points[k].X), q[k].V = Mix(sprite.V1, sprite.V0, points[k].Y);
        }
    }
}

} // namespace engine
