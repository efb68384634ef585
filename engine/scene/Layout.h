#pragma once
#include "engine/scene/Fields.h"

namespace engine {

struct Padding { // written "20" for all sides, "20 10" for sides and ends, or all four
    float Left = 0, Right = 0, Top = 0, Bottom = 0;
    bool operator==(const Padding&) const = default;
};
bool FromText(std::string_view text, Padding& value);

// Which sides of the object follow its content.
ENUM(Fit, None, Width, Height, Both)

// Places the visible children of its object. Children with a stretch share the room that is left. Layouts are brought
// up to date before each frame is drawn. If you need the new sizes at once, call RebuildAll.
class Layout : public Component {
public:
    float Spacing() const { return _spacing; }
    const Padding& Margins() const { return _padding; }
    void SetSpacing(float spacing);
    void SetMargins(Padding padding);
    void MarkDirty();
    static void RebuildAll();
    DESIGN(Component, _padding, _spacing, _align, _fit)

protected:
    virtual void Arrange() = 0;
    void ArrangeLine(bool row);
    std::vector<Object*> Items() const;
    void FitTo(Vec2 content);                            // the content's size doesn't include the padding
    void Place(Object& item, Vec2 lowerLeft, Vec2 size); // lowerLeft and size are in this object's units
    Rect Inside() const;                                 // the rectangle without its padding
    static Vec2 OwnSize(const Object& item);             // the item's size without what `stretch` adds
    static Vec2 Stretch(const Object& item) { return item._stretch; }

    Padding _padding;
    float _spacing = 0;
    Vec2 _align{0.5f, 0.5f}; // where the content is if there is more room than it needs. 0 1 is the upper left corner
    Fit _fit = Fit::None;

private:
    bool _dirty = false, _arranging = false, _again = false;
};

class HorizontalLayout : public Layout { // from left to right
    void Arrange() override;
};

class VerticalLayout : public Layout { // from top to bottom
    void Arrange() override;
};

class GridLayout : public Layout { // row by row, from the upper left corner
public:
    DESIGN(Layout, _cell, _columns, _rowSpacing)

private:
    void Arrange() override;
    Vec2 _cell{100, 100};
    int _columns = 0;       // 0: as many as fit
    float _rowSpacing = -1; // -1: the same as _spacing
};

} // namespace engine
