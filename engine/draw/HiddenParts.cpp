#include "engine/draw/DrawList.h"

namespace engine {

using Corner = DrawList::Corner;

void DrawList::AddCover(const Affine& place, Rect rect) {
    constexpr float Worth = 1; // the screen has 56: many small covers cost more than they save
    if (place.B != 0 || place.C != 0 || place.A * rect.W * place.D * rect.H < Worth || CurrentClip().Cuts()) return;
    Vec2 low = place({rect.X, rect.Y}), high = place({rect.X + rect.W, rect.Y + rect.H});
    if (Quads() > 1) _covers.push_back({{low.X, low.Y, high.X, high.Y}, Quads() - 1}); // the first is the background
}

void DrawList::LeaveOutHidden() {
    if (_covers.empty()) return;
    DropCovered();
    CutBackground();
    _covers.clear();
}

bool DrawList::IsCovered(size_t quad) const {
    const Corner* q = &_corners[quad * 4];
    auto [left, right] = std::minmax({q[0].X, q[1].X, q[2].X, q[3].X});
    auto [low, high] = std::minmax({q[0].Y, q[1].Y, q[2].Y, q[3].Y});
    return std::ranges::any_of(_covers, [&](const Cover& by) {
        const Box& b = by.Area;
        return quad < by.Quad && left >= b.Left && right <= b.Right && low >= b.Low && high <= b.High;
    });
}

// Empty runs stay: their pages are needed again as soon as the popup over them closes.
void DrawList::DropCovered() {
    size_t kept = 0, quad = 0;
    for (size_t i = 0; i < _runs.size(); i++) {
        size_t end = i + 1 < _runs.size() ? _runs[i + 1].First : Quads();
        _runs[i].First = uint32_t(kept);
        for (; quad < end; quad++)
            if (!quad || !IsCovered(quad)) std::copy_n(&_corners[quad * 4], 4, &_corners[kept++ * 4]);
    }
    _corners.resize(kept * 4);
}

// Replaces each box by what the hole leaves of it: below, above, left and right.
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

// The background is the first quad. Several quads take its place, one for each part that can still be seen.
void DrawList::CutBackground() {
    if (!_runs[0].Opaque || _runs[0].What == Kind::Solid) return; // plain colour costs next to nothing
    Corner low = _corners[0], high = _corners[2];
    if (low.Y != _corners[1].Y) return; // turned
    std::vector<Box> boxes{{low.X, low.Y, high.X, high.Y}};
    // A cover that only pulsates always cuts the same hole, so the background doesn't change.
    constexpr float Step = 0.25f;
    auto up = [](float at) { return std::ceil(at / Step) * Step; };
    auto down = [](float at) { return std::floor(at / Step) * Step; };
    for (const auto& [by, _] : _covers) CutOut({up(by.Left), up(by.Low), down(by.Right), down(by.High)}, boxes);
    if (boxes.empty()) boxes.push_back({});

    float du = (high.U - low.U) / (high.X - low.X), dv = (high.V - low.V) / (high.Y - low.Y);
    auto corner = [&](float x, float y) {
        Corner made = low;
        made.X = x, made.Y = y;
        made.U += (x - low.X) * du, made.V += (y - low.Y) * dv;
        return made;
    };
    _corners.insert(_corners.begin(), (boxes.size() - 1) * 4, {});
    for (size_t i = 1; i < _runs.size(); i++) _runs[i].First += uint32_t(boxes.size() - 1);
    Corner* next = _corners.data();
    for (const Box& b : boxes)
        for (Vec2 at : {Vec2{b.Left, b.Low}, {b.Right, b.Low}, {b.Right, b.High}, {b.Left, b.High}})
            *next++ = corner(at.X, at.Y);
}

} // namespace engine
