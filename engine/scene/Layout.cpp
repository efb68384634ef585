/*
 * Arranges child objects in rows, columns and grids. A change puts the layout into dirtyLayouts
 * once, and RebuildAll empties that list in rounds, calling Arrange for its entries. An Arrange
 * measures its items, calls FitTo, and then reads Inside to place them, because FitTo can change
 * the size that Inside depends on. Place sizes and moves an item, and asks for another pass if the
 * item didn't take its size.
 */
#include "engine/scene/Layout.h"

namespace engine {

bool FromText(std::string_view text, Padding& value) {
    float all = 0;
    Vec2 two;
    Rect four;
    // Each reader rejects leftover text, so the count of numbers picks the branch. "20 10" gives
    // 20 left and right and 10 at the top and bottom, and three numbers fail.
    if (FromText(text, all)) value = {all, all, all, all};
    else if (FromText(text, two)) value = {two.X, two.X, two.Y, two.Y};
    else if (FromText(text, four)) value = {four.X, four.Y, four.W, four.H};
    else return false;
    return true;
}

static std::vector<Ref<Layout>> dirtyLayouts;

void Layout::MarkDirty() {
    // Arranging resizes this object and its children, which reports back here. Those calls are
    // ignored, or a layout would mark itself dirty each time it ran.
    if (_arranging || std::exchange(_dirty, true)) return;
    dirtyLayouts.push_back(this);
}
void Layout::SetSpacing(float spacing) {
    if (std::exchange(_spacing, spacing) != spacing) MarkDirty();
}
void Layout::SetMargins(Padding padding) {
    if (std::exchange(_padding, padding) != padding) MarkDirty();
}

static int Depth(const Ref<Layout>& layout) {
    int depth = 0;
    for (auto o = layout->GetObject().Parent(); o; o = o->Parent()) ++depth;
    return depth;
}

void Layout::RebuildAll() {
    // The deepest first, because its size may change its parent's. Children that the parent then stretches follow in
    // the next round.
    for (int round = 0; round < 32 && !dirtyLayouts.empty(); ++round) {
        auto now = std::exchange(dirtyLayouts, {});
        std::erase_if(now, [](auto& layout) { return !layout; });
        std::ranges::sort(now, std::greater(), Depth);
        for (auto& layout : now) {
            layout->_dirty = false;
            layout->_arranging = true;
            Guarded("layout", [&] { layout->Arrange(); });
            layout->_arranging = false;
            // This must follow the reset of _arranging, because MarkDirty does nothing before it.
            if (std::exchange(layout->_again, false)) layout->MarkDirty();
        }
    }
}

std::vector<Object*> Layout::Items() const {
    std::vector<Object*> items;
    for (auto* child : GetObject().Children())
        if (child->Active()) items.push_back(child);
    return items;
}

Vec2 Layout::OwnSize(const Object& item) {
    // A stretched axis counts as 0, since Place leaves only a correction to the parent's share in
    // _size there.
    return {item._stretch.X > 0 ? 0 : item._size.X, item._stretch.Y > 0 ? 0 : item._size.Y};
}

void Layout::FitTo(Vec2 content) {
    Vec2 size = GetObject().Size();
    if (_fit == Fit::Width || _fit == Fit::Both) size.X = content.X + _padding.Left + _padding.Right;
    if (_fit == Fit::Height || _fit == Fit::Both) size.Y = content.Y + _padding.Top + _padding.Bottom;
    GetObject().SetSize(size);
}

Rect Layout::Inside() const {
    Rect area = GetObject().Area();
    return {area.X + _padding.Left, area.Y + _padding.Bottom, area.W - _padding.Left - _padding.Right,
            area.H - _padding.Top - _padding.Bottom};
}

void Layout::Place(Object& item, Vec2 lowerLeft, Vec2 size) {
    item.SetSize(size);
    Vec2 rest = item.Size() - size;
    _again |= std::abs(rest.X) + std::abs(rest.Y) > 0.01f; // a text that wraps chose another height for its new width
    // Position is relative to the anchor, so the item moves by the distance between its wanted and
    // present pivot. With size 100 50, pivot 0.5 0.5 and lowerLeft 10 20, the wanted pivot is 60
    // 45.
    Vec2 pivot = lowerLeft + size * item.Pivot();
    item.SetPosition(item.Position() + pivot - item.Origin(GetObject().Area()));
}

// A column is a row with X and Y exchanged that begins at the top.
void Layout::ArrangeLine(bool row) {
    auto turn = [row](Vec2 v) { return row ? v : Vec2{v.Y, v.X}; };
    struct Item {
        engine::Object* Object;
        Vec2 Size, Stretch;
    };
    std::vector<Item> items;
    for (auto* object : Items()) items.push_back({object, turn(OwnSize(*object)), turn(Stretch(*object))});

    Vec2 content;
    float stretches = 0;
    if (!items.empty()) content.X = _spacing * float(items.size() - 1);
    for (const Item& item : items) {
        content.X += item.Size.X;
        content.Y = std::max(content.Y, item.Size.Y);
        stretches += item.Stretch.X;
    }
    FitTo(turn(content));

    Rect inside = Inside();
    Vec2 room = turn({inside.W, inside.H}), align = row ? _align : Vec2{1 - _align.Y, _align.X};
    float spare = room.X - content.X, x = stretches > 0 ? 0 : align.X * spare;
    for (auto [object, size, stretch] : items) {
        // With 300 of room, spacing 10 and items of 50, 50 and one stretched, the content is 120
        // and the stretched item gets 180.
        if (stretches > 0) size.X += std::max(spare, 0.f) * stretch.X / stretches;
        if (stretch.Y > 0) size.Y = room.Y * stretch.Y;
        float y = (room.Y - size.Y) * align.Y;
        Vec2 corner = row ? Vec2{x, y} : Vec2{y, inside.H - x - size.X};
        Place(*object, Vec2{inside.X, inside.Y} + corner, turn(size));
        x += size.X + _spacing;
    }
}

void HorizontalLayout::Arrange() { ArrangeLine(true); }
void VerticalLayout::Arrange() { ArrangeLine(false); }

void GridLayout::Arrange() {
    auto items = Items();
    float between = _rowSpacing < 0 ? _spacing : _rowSpacing;
    int columns = _columns;
    // n cells have n - 1 gaps, so one spacing is added before the division: width 320, cells of
    // 100 and spacing 10 give 330 / 110 = 3. The 0.01 absorbs rounding errors.
    if (!columns) columns = std::max(1, int((Inside().W + _spacing + 0.01f) / (_cell.X + _spacing)));
    int rows = (int(items.size()) + columns - 1) / columns;
    auto length = [](int count, float cell, float gap) { return float(count) * (cell + gap) - (count ? gap : 0); };
    Vec2 content{length(std::min(columns, int(items.size())), _cell.X, _spacing), length(rows, _cell.Y, between)};
    FitTo(content);
    Rect inside = Inside();
    Vec2 corner{inside.X + (inside.W - content.X) * _align.X, inside.Y + (inside.H - content.Y) * _align.Y + content.Y};
    for (int i = 0; i < int(items.size()); ++i) {
        // The extra _cell.Y is there because Place wants an item's lower left corner, while corner
        // is the upper left one of the content.
        Vec2 step{float(i % columns) * (_cell.X + _spacing), float(i / columns) * (_cell.Y + between) + _cell.Y};
        Place(*items[size_t(i)], {corner.X + step.X, corner.Y - step.Y}, _cell);
    }
}

COMPONENT(HorizontalLayout)
COMPONENT(VerticalLayout)
COMPONENT(GridLayout)

} // namespace engine
