#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/View.h"

namespace engine {

// Finds the parts of the screen that look different from the frame before. While nobody touches the screen, that's
// little or nothing.
class Changes {
public:
    struct Area { // pixels, counted from the lower left corner of the screen
        int Left = 0, Low = 0, Right = 0, High = 0;
        bool operator==(const Area&) const = default;
        int Size() const { return std::max(0, Right - Left) * std::max(0, High - Low); }
        Area Within(const Area& o) const {
            return {std::max(Left, o.Left), std::max(Low, o.Low), std::min(Right, o.Right), std::min(High, o.High)};
        }
    };

    void PageChanged(PageId page); // everything that shows this page counts as changed
    void Find(const DrawList& list, const View& view);
    const std::vector<Area>& Areas() const { return _areas; }
    int Pixels(size_t quad, const Area& area) const { return _now[quad].Box.Within(area).Size(); }
    void Forget() { _whole = true; } // the whole next frame counts as changed

private:
    struct Quad {
        uint64_t Sign; // quads with equal signs look the same
        Area Box;
    };
    void Read(const DrawList& list);
    void Compare();
    void Mark(const Quad& quad);
    void Gather();
    void Merge();

    std::vector<Quad> _before, _now;
    std::vector<uint32_t> _pages;  // how often each page has changed
    std::vector<uint8_t> _squares; // for each square of the screen: 1 if something changed there
    std::vector<Area> _areas;
    View _view;
    int _w = 0, _h = 0; // the screen's size in squares
    bool _whole = true;
};

} // namespace engine
