#include "engine/draw/Changes.h"

namespace engine {

static constexpr int Square = 16;  // pixels
static constexpr int Worth = 6000; // pixels: drawing so many takes as long as beginning another area

static uint64_t Mix(uint64_t sign, uint64_t word) {
    sign = (sign ^ word) * 0x9e3779b97f4a7c15;
    return sign ^ sign >> 32;
}

template <class T> static uint64_t Mix(uint64_t sign, const T* values, size_t count) {
    uint64_t words[sizeof(T) * 4 / 8]; // for at most four values
    std::memcpy(words, values, sizeof(T) * count);
    for (size_t i = 0; i < sizeof(T) * count / 8; i++) sign = Mix(sign, words[i]);
    return sign;
}

static uint64_t SignOf(const DrawList::Run& run, const Clip& clip, uint32_t version) {
    auto kind = run.What == DrawList::Kind::Plain ? DrawList::Kind::Tinted : run.What; // they look the same
    static_assert(sizeof(Clip) % 8 == 0 && sizeof(DrawList::Corner) * 4 % 8 == 0);
    return Mix(Mix(uint64_t(kind) << 32 | version, uint64_t(run.Page) << 1 | run.Opaque), &clip, 1);
}

static Changes::Area BoxOf(const DrawList::Corner* q, const Rect& clip, const View& view) {
    auto [left, right] = std::minmax({q[0].X, q[1].X, q[2].X, q[3].X});
    auto [low, high] = std::minmax({q[0].Y, q[1].Y, q[2].Y, q[3].Y});
    Vec2 from = view.ToPixel({std::max(left, clip.X), std::max(low, clip.Y)});
    Vec2 to = view.ToPixel({std::min(right, clip.X + clip.W), std::min(high, clip.Y + clip.H)});
    auto pixel = [](float at, int end) { return int(std::clamp(at, 0.f, float(end))); };
    return {pixel(from.X - 1, view.W), pixel(float(view.H) - from.Y - 1, view.H), pixel(to.X + 2, view.W),
            pixel(float(view.H) - to.Y + 2, view.H)};
}

void Changes::PageChanged(PageId page) {
    _pages.resize(std::max(_pages.size(), size_t(page) + 1));
    _pages[page]++;
}

void Changes::Read(const DrawList& list) {
    auto runs = list.Runs();
    _now.resize(list.Quads());
    for (size_t i = 0; i < runs.size(); i++) {
        const Clip& clip = list.Clips()[runs[i].Clip];
        bool hasPicture = runs[i].What != DrawList::Kind::Solid && runs[i].Page < _pages.size();
        uint64_t sign = SignOf(runs[i], clip, hasPicture ? _pages[runs[i].Page] : 0);
        size_t end = i + 1 < runs.size() ? runs[i + 1].First : _now.size();
        for (size_t quad = runs[i].First; quad < end; quad++) {
            auto* corners = &list.Corners()[quad * 4];
            _now[quad] = {Mix(sign, corners, 4), BoxOf(corners, clip.Area, _view)};
        }
    }
}

void Changes::Mark(const Quad& quad) {
    const Area& box = quad.Box;
    if (!box.Size()) return;
    for (int y = box.Low / Square; y <= (box.High - 1) / Square; y++)
        for (int x = box.Left / Square; x <= (box.Right - 1) / Square; x++) _squares[size_t(y * _w + x)] = 1;
}

// Goes through both lists. Where they differ, it looks a little ahead for the place where they are equal again. The
// quads in between are new, gone or changed. The equal quads are still in the same order, so nothing else needs to be
// drawn again.
void Changes::Compare() {
    constexpr size_t Ahead = 100;
    size_t was = 0, is = 0;
    auto alike = [&](size_t before, size_t now) {
        return before < _before.size() && now < _now.size() && _before[before].Sign == _now[now].Sign;
    };
    while (was < _before.size() && is < _now.size()) {
        if (alike(was, is)) {
            was++, is++;
            continue;
        }
        size_t gone = 1, came = 1;
        for (size_t i = 1; i <= Ahead && !alike(was + 1, is + 1); i++) {
            if (alike(was + i, is)) gone = i, came = 0;
            else if (alike(was, is + i)) gone = 0, came = i;
            else continue;
            break;
        }
        while (gone--) Mark(_before[was++]);
        while (came--) Mark(_now[is++]);
    }
    while (was < _before.size()) Mark(_before[was++]);
    while (is < _now.size()) Mark(_now[is++]);
}

// Joins changed squares to rectangles.
void Changes::Gather() {
    auto row = [this](int y) { return _squares.begin() + y * _w; };
    for (int y = 0; y < _h; y++)
        for (int x = 0; x < _w; x++) {
            if (!row(y)[x]) continue;
            int right = x, high = y;
            while (right < _w && row(y)[right]) right++;
            while (high < _h && std::all_of(row(high) + x, row(high) + right, [](uint8_t is) { return is; }))
                std::fill(row(high) + x, row(high) + right, uint8_t(0)), high++;
            _areas.push_back(
                {x * Square, y * Square, std::min(right * Square, _view.W), std::min(high * Square, _view.H)});
        }
}

void Changes::Merge() {
    for (size_t i = 0; i < _areas.size(); i++)
        for (size_t k = i + 1; k < _areas.size(); k++) {
            Area a = _areas[i], b = _areas[k];
            Area both{std::min(a.Left, b.Left), std::min(a.Low, b.Low), std::max(a.Right, b.Right),
                      std::max(a.High, b.High)};
            if (both.Size() - a.Size() - b.Size() > Worth) continue;
            _areas[i] = both;
            _areas.erase(_areas.begin() + ptrdiff_t(k));
            k = i; // the joined area may be close to others now
        }
}

void Changes::Find(const DrawList& list, const View& view) {
    bool whole = std::exchange(_whole, false) || view != _view;
    _view = view;
    _before.swap(_now);
    Read(list);
    _w = (view.W + Square - 1) / Square, _h = (view.H + Square - 1) / Square;
    _squares.assign(size_t(_w * _h), 0);
    _areas.clear();
    if (!whole) Compare();
    Gather();
    Merge();
    int changed = 0;
    for (const Area& area : _areas) changed += area.Size();
    if (whole || changed > view.W * view.H / 2) _areas = {{0, 0, view.W, view.H}};
}

} // namespace engine
