/*
 * Shows a long list with a few row objects. Update finds the indexes near the parent's area, frees
 * rows outside them and places free rows at the missing ones. It does nothing until Show has set a
 * fill.
 */
#include "engine/scene/Widgets/LongList.h"

namespace engine {

void LongList::Show(int count, Fill fill) {
    _count = count;
    _fill = std::move(fill);
    // Frees all rows, so that those in view are filled anew even if their index stays the same.
    for (auto& row : _rows) row.Index = -1;
    if (_height <= 0) _height = Free().What->Size().Y;
    float height = 2 * _padding + float(count) * Step() - (count ? _spacing : 0);
    GetObject().SetSize({GetObject().Size().X, height});
    Update(0);
}

LongList::Row& LongList::Free() {
    auto free = std::ranges::find(_rows, -1, &Row::Index);
    return free != _rows.end() ? *free : _rows.emplace_back(Instantiate(_row, &GetObject()));
}

void LongList::Place(Row& row, int index) {
    Rect own = GetObject().Area(), now = row.What->AreaInParent();
    float top = own.Y + own.H - _padding - float(index) * Step();
    row.What->SetPosition(row.What->Position() + Vec2{0, top - now.Y - now.H});
    row.What->SetActive(true);
    row.Index = index;
    _fill(*row.What, index);
}

void LongList::Update(float) {
    if (!_fill) return;
    Rect view = GetObject().Parent()->Area(), content = GetObject().AreaInParent();
    float gone = content.Y + content.H - view.Y - view.H - _padding; // height of the content above the visible part
    // With a step of 100, 250 gone and a view 400 high, rows 1 to 7 are kept.
    int first = std::max(0, int(gone / Step()) - 1); // one more at both ends: the list may move before it is drawn
    int last = std::min(_count - 1, int((gone + view.H) / Step()) + 1);
    for (auto& row : _rows)
        if (row.Index < first || row.Index > last) row.Index = -1;
    for (int i = first; i <= last; ++i)
        if (std::ranges::find(_rows, i, &Row::Index) == _rows.end()) Place(Free(), i);
    // Hiding comes last, so that a row freed above and placed again stays active.
    for (auto& row : _rows)
        if (row.Index < 0) row.What->SetActive(false);
}

COMPONENT(LongList)

} // namespace engine
