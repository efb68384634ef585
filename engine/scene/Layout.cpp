#include "engine/scene/Layout.h"

namespace engine {

bool FromText(std::string_view text, Padding& value) {
    float all = 0;
    Vec2 two;
    Rect four;
    if (FromText(text, all)) value = {all, all, all, all};
    else if (FromText(text, two)) value = {two.X, two.X, two.Y, two.Y};
    else if (FromText(text, four)) value = {four.X, four.Y, four.W, four.H};
    else return false;
    return true;
}

static std::vector<Ref<Layout>> dirtyLayouts;

void Layout::MarkDirty() {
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
    // The deepest first, as its size may change its parent's; what a parent then stretches comes in the next round.
    for (int round = 0; round < 32 && !dirtyLayouts.empty(); ++round) {
        auto now = std::exchange(dirtyLayouts, {});
        std::erase_if(now, [](auto& layout) { return !layout; });
        std::ranges::sort(now, std::greater(), Depth);
        for (auto& layout : now) {
            layout->_dirty = false;
            layout->_arranging = true;
            Guarded("layout", [&] { layout->Arrange(); });
            layout->_arranging = false;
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
    Vec2 pivot = lowerLeft + size * item.Pivot();
    item.SetPosition(item.Position() + pivot - item.Origin(GetObject().Area()));
}

// A row and a column differ only in which axis they run along and where they begin.
struct Line {
    float Vec2::*Along, Vec2::*Across;
    Vec2 Content, Stretches;

    Line(bool row, const std::vector<std::pair<Vec2, Vec2>>& items, float spacing)
        : Along(row ? &Vec2::X : &Vec2::Y), Across(row ? &Vec2::Y : &Vec2::X) {
        if (!items.empty()) Content.*Along = spacing * float(items.size() - 1);
        for (auto& [size, stretch] : items) {
            Content.*Along += size.*Along;
            Content.*Across = std::max(Content.*Across, size.*Across);
            Stretches.*Along += stretch.*Along;
        }
    }
};

void Layout::ArrangeLine(bool row) {
    auto objects = Items();
    std::vector<std::pair<Vec2, Vec2>> items;
    for (auto* o : objects) items.emplace_back(OwnSize(*o), Stretch(*o));
    Line line(row, items, _spacing);
    FitTo(line.Content);
    Rect inside = Inside();
    Vec2 room = Vec2{inside.W, inside.H} - line.Content;
    float spare = std::max(room.*line.Along, 0.f);
    bool shared = line.Stretches.*line.Along > 0;
    float at = shared ? 0 : (row ? _align.X : 1 - _align.Y) * room.*line.Along;
    for (size_t i = 0; i < items.size(); ++i) {
        auto [size, stretch] = items[i];
        if (shared) size.*line.Along += spare * (stretch.*line.Along) / (line.Stretches.*line.Along);
        float across = row ? inside.H : inside.W;
        if (stretch.*line.Across > 0) size.*line.Across = across * (stretch.*line.Across);
        Vec2 corner =
            row ? Vec2{at, (across - size.Y) * _align.Y} : Vec2{(across - size.X) * _align.X, inside.H - at - size.Y};
        Place(*objects[i], Vec2{inside.X, inside.Y} + corner, size);
        at += size.*line.Along + _spacing;
    }
}

void HorizontalLayout::Arrange() { ArrangeLine(true); }
void VerticalLayout::Arrange() { ArrangeLine(false); }

void GridLayout::Arrange() {
    auto items = Items();
    float between = _rowSpacing < 0 ? _spacing : _rowSpacing;
    int columns = _columns;
    if (!columns) columns = std::max(1, int((Inside().W + _spacing + 0.01f) / (_cell.X + _spacing)));
    int rows = (int(items.size()) + columns - 1) / columns;
    auto length = [](int count, float cell, float gap) { return float(count) * (cell + gap) - (count ? gap : 0); };
    Vec2 content{length(std::min(columns, int(items.size())), _cell.X, _spacing), length(rows, _cell.Y, between)};
    FitTo(content);
    Rect inside = Inside();
    Vec2 corner{inside.X + (inside.W - content.X) * _align.X, inside.Y + (inside.H - content.Y) * _align.Y + content.Y};
    for (int i = 0; i < int(items.size()); ++i) {
        Vec2 step{float(i % columns) * (_cell.X + _spacing), float(i / columns) * (_cell.Y + between) + _cell.Y};
        Place(*items[size_t(i)], {corner.X + step.X, corner.Y - step.Y}, _cell);
    }
}

COMPONENT(HorizontalLayout)
COMPONENT(VerticalLayout)
COMPONENT(GridLayout)

} // namespace engine
