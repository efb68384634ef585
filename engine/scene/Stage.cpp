#include "engine/scene/Stage.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Button.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Deliberate.h"

namespace engine {

// A number for sorting that gives the drawing order. It holds layer, order, place of the group in the tree, and place
// in the group.
static uint64_t Key(Sort sort, uint32_t group, uint32_t place) {
    auto order = uint64_t(std::clamp(sort.Order, -32768, 32767) + 32768);
    return uint64_t(sort.Layer & 0xff) << 56 | order << 40 | uint64_t(group & 0xfffff) << 20 | (place & 0xfffff);
}

// Walks down the tree once and gathers everything that can be seen or touched.
class Walk {
public:
    struct Above { // what an object gets from its parent
        Affine Matrix;
        Rect Area;
        Vec2 Size;
        float Alpha = 1;
        bool Touchable = true;
        uint32_t Clip = 0;
        engine::Sort Sort;
        uint32_t Group = 0;
    };
    std::vector<std::pair<uint64_t, uint32_t>> Order;
    std::vector<Stage::Entry> Entries;
    std::vector<Clip> Clips;

    void Run() {
        Order.clear();
        Entries.clear();
        _lifted.clear();
        Clips.assign(1, Clip{});
        for (auto* child : World::Root().Children()) Visit(*child, Above{});
        Order.insert(Order.end(), _lifted.begin(), _lifted.end());
        std::ranges::sort(Order);
    }

private:
    void Visit(const Object& o, const Above& above) {
        if (!o._active || !o._shows || o._hidden) return;
        Above here = above;
        here.Size = o._size + above.Size * o._stretch;
        here.Area = {-o._pivot.X * here.Size.X, -o._pivot.Y * here.Size.Y, here.Size.X, here.Size.Y};
        here.Matrix = above.Matrix * o.Local(above.Area);
        here.Alpha *= o._alpha;
        here.Touchable &= o._touchable && !o._letsThrough;
        if (o._sort) {
            here.Sort = *o._sort;
            here.Group = uint32_t(Entries.size()) + 1;
            if (o._sort->Lifted) here.Clip = 0;
        }
        if (o.IsWhole()) VisitWhole(o, here);
        else VisitContent(o, here);
    }

    // Sorts the content of the whole on its own, and then gives all of it the place of the whole.
    void VisitWhole(const Object& o, Above here) {
        auto sort = std::exchange(here.Sort, {});
        auto group = std::exchange(here.Group, 0);
        size_t first = Order.size(), place = Entries.size();
        VisitContent(o, here);
        auto begin = Order.begin() + ptrdiff_t(first);
        std::sort(begin, Order.end());
        for (auto entry = begin; entry != Order.end(); ++entry) entry->first = Key(sort, group, uint32_t(place++));
        if (!sort.Lifted) return;
        // Kept aside, so that no whole above takes these entries into its own place.
        _lifted.insert(_lifted.end(), begin, Order.end());
        Order.erase(begin, Order.end());
    }

    void VisitContent(const Object& o, Above here) {
        if (o._clips) AddClip(o, here);
        for (auto* d : o._drawables) Add(*d, here);
        if (o._shift != Vec2{}) here.Matrix = here.Matrix * Affine::Place(o._shift, 0, {1, 1});
        for (size_t i = 0, count = o._children.size(); i < count; i++) {
            if (i + FetchAhead < count) Fetch(o._children[i + FetchAhead], sizeof(Object));
            Visit(*o._children[i], here);
        }
    }

    void Add(Drawable& drawable, const Above& here) {
        bool touches = here.Touchable && drawable.TakesTouches();
        if (here.Alpha <= 0 && !touches) return;
        Order.emplace_back(Key(here.Sort, here.Group, uint32_t(Entries.size())), uint32_t(Entries.size()));
        Entries.push_back({&drawable, drawable.Life(), {here.Matrix, here.Area, here.Alpha}, here.Clip, touches});
    }

    void AddClip(const Object& o, Above& here) {
        Vec2 a = here.Matrix({here.Area.X, here.Area.Y});
        Vec2 b = here.Matrix({here.Area.X + here.Area.W, here.Area.Y + here.Area.H});
        Clip clip{{std::min(a.X, b.X), std::min(a.Y, b.Y), std::abs(b.X - a.X), std::abs(b.Y - a.Y)},
                  o._clipRadius * here.Matrix.Scale(),
                  o._clipFade * here.Matrix.Scale()};
        Clips.push_back(clip.Within(Clips[here.Clip]));
        here.Clip = uint32_t(Clips.size()) - 1;
    }

    std::vector<std::pair<uint64_t, uint32_t>> _lifted;
};

static Walk walk;

void Stage::Order() { walk.Run(); }

// Soft edges take longer to draw, so only objects near an edge get them. Twice the fade's width leaves room for
// shadows.
static Clip ClipFor(const DrawContext& drawn, Clip clip) {
    if (clip.Fade <= 0) return clip;
    float a = drawn.Matrix({drawn.Area.X, 0}).X, b = drawn.Matrix({drawn.Area.X + drawn.Area.W, 0}).X;
    float inside = std::min(std::min(a, b) - clip.Area.X, clip.Area.X + clip.Area.W - std::max(a, b));
    if (inside > 2 * clip.Fade) clip.Fade = 0;
    return clip;
}

// Whether something is scrolled away. Shadows reach a little beyond its rectangle. Sparks, and texts without a size of
// their own, reach much further.
static bool IsCutOff(const DrawContext& drawn, const Clip& clip) {
    if (!clip.Cuts()) return false;
    auto& [m, own, alpha] = drawn;
    Vec2 middle = m(own.Centre()), clipped = clip.Area.Centre();
    float room = (own.W > 0 && own.H > 0 ? 60 : 600) * m.Scale();
    float across = (std::fabs(m.A) * own.W + std::fabs(m.C) * own.H + clip.Area.W) / 2 + room;
    float up = (std::fabs(m.B) * own.W + std::fabs(m.D) * own.H + clip.Area.H) / 2 + room;
    return std::fabs(middle.X - clipped.X) > across || std::fabs(middle.Y - clipped.Y) > up;
}

void Stage::Draw(DrawList& list) {
    list.PixelsPerUnit = Screen::Shown().PixelsPerUnit();
    for (size_t i = 0, count = walk.Order.size(); i < count; i++) {
        if (i + FetchAhead < count) Fetch(walk.Entries[walk.Order[i + FetchAhead].second].What, 4 * 64);
        auto& entry = walk.Entries[walk.Order[i].second];
        if (entry.Context.Alpha <= 0 || !IsAlive(entry.Life)) continue;
        if (IsCutOff(entry.Context, walk.Clips[entry.Clip])) continue;
        list.SetClip(ClipFor(entry.Context, walk.Clips[entry.Clip]));
        Guarded("drawing", [&] { entry.What->Draw(list, entry.Context); });
    }
    list.SetClip({});
}

static Rect Cut(Rect area, Rect within) {
    float left = std::max(area.X, within.X), low = std::max(area.Y, within.Y);
    float right = std::min(area.X + area.W, within.X + within.W), high = std::min(area.Y + area.H, within.Y + within.H);
    return {left, low, right - left, high - low};
}

std::vector<Stage::Visible> Stage::Seen() {
    std::vector<Visible> seen;
    for (auto [key, index] : walk.Order) {
        auto& entry = walk.Entries[index];
        if (entry.Context.Alpha <= 0 || !IsAlive(entry.Life) || !entry.What->GetObject().ActiveInTree()) continue;
        Rect area = Cut(entry.What->ShownArea(), walk.Clips[entry.Clip].Area);
        if (area.W >= 0 && area.H >= 0) seen.push_back({entry.What, area, entry.Touches});
    }
    return seen;
}

bool Stage::Answers(const Object& object) {
    if (!object.ActiveInTree() || !IsAlive(object.Life())) return false;
    for (const Object* o = &object; o; o = o->_parent)
        if (!o->_interactable || !o->_touchable || o->_locked || o->_hidden) return false;
    return true;
}

// A fingertip is about 7 mm wide. Smaller buttons also take touches around them, and long ones above and below. Only
// long ones that cost something have to be hit exactly.
static constexpr float Fingertip = 150 * View::CanvasUnit;

// How far a finger is from the middle of a button or, if it is long, from the line through its middle.
static float MissedBy(const Touchable& touchable, const DrawContext& drawn, Vec2 world) {
    float scale = drawn.Matrix.Scale(), width = drawn.Area.W * scale, height = drawn.Area.H * scale;
    float longest = std::max(width, height);
    bool isExact = longest >= Fingertip && touchable.GetObject().Get<Deliberate>();
    if (longest <= 0 || isExact || !dynamic_cast<const Button*>(&touchable)) return Fingertip;
    Vec2 way = (drawn.Matrix.Inverse()(world) - drawn.Area.Centre()) * scale;
    auto beyondLine = [](float part, float size) {
        return std::max(std::abs(part) - std::max(size - Fingertip, 0.f) / 2, 0.f);
    };
    return Length(Vec2{beyondLine(way.X, width), beyondLine(way.Y, height)});
}

std::vector<Ref<Touchable>> Stage::Touched(Vec2 world) {
    std::vector<Ref<Touchable>> found;
    Ref<Touchable> missed; // the nearest button beside the finger, if nothing covers it there
    float reach = Fingertip / 2;
    for (size_t i = walk.Order.size(); i-- > 0;) {
        auto& entry = walk.Entries[walk.Order[i].second];
        if (!entry.Touches || !IsAlive(entry.Life) || !entry.What->GetObject().ActiveInTree()) continue;
        Rect visible = walk.Clips[entry.Clip].Area;
        if (!visible.Contains(world)) continue;
        auto* touchable = static_cast<Touchable*>(entry.What);
        auto& [matrix, area, alpha] = entry.Context;
        if (area.Contains(matrix.Inverse()(world))) {
            found.push_back(touchable);
            continue;
        }
        if (!found.empty() || !visible.Contains(matrix(area.Centre()))) continue; // it may be scrolled away
        float distance = MissedBy(*touchable, entry.Context, world);
        if (distance >= reach) continue;
        missed = touchable;
        reach = distance;
    }
    bool hitsButton = !found.empty() && dynamic_cast<Button*>(found.front().Get());
    if (missed && !hitsButton) found.insert(found.begin(), missed);
    return found;
}

} // namespace engine
