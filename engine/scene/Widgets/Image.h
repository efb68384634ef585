#pragma once
#include "engine/draw/DrawList.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Looks.h"

namespace engine {

ENUM(FillFrom, Left, Right, Bottom, Top, Clockwise, CounterClockwise)

// A picture in its object's rectangle. If the object has no size, the picture keeps its own. A picture with slices
// keeps the size of its corners. The shadow is outside the rectangle. If `_fill` is less than 1, a picture with slices
// grows from its side, and any other picture is uncovered.
class Image : public Drawable {
public:
    Color Tint() const { return _tint; }
    float Fill() const { return _fill; }
    void SetPicture(const Sprite* picture) { _picture = picture; } // null: nothing is drawn
    void SetTint(Color tint) { _tint = tint; }
    void SetFill(float part) { _fill = part; } // 0 to 1
    void SetGrey(float part) { _grey = part; }
    void SetFlash(float part) { _flash = part; } // 1: only its shape, in the tint's colour

    Rect PictureArea(Rect area) const; // where the picture is in the object's rectangle
    float Corners() const { return _corners; }
    const Sprite* ShownPicture() const override { return _picture; }
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _picture, _tint, _fill, _fillFrom, _fillStart, _corners, _keepShape, _covers, _repeatEdges, _glow,
           _grey, _flash, &Image::SetPicture, &Image::SetTint, &Image::SetFill, &Image::SetGrey, &Image::SetFlash)

private:
    bool Grows() const { return _picture->Slices != Edges{} && _fillFrom <= FillFrom::Right; }
    Rect GrownArea(Rect area) const;
    void DrawPart(DrawList& list, const Affine& place, Rect area, const Paint& paint) const;

    const Sprite* _picture = nullptr;
    Color _tint;
    float _fill = 1, _fillStart = 0; // _fillStart: degrees from the top, for Clockwise and CounterClockwise
    FillFrom _fillFrom = FillFrom::Left;
    float _corners = 1;        // scale of a sliced picture's corners
    bool _keepShape = false;   // true: as large as fits, not stretched
    bool _covers = false;      // true: not stretched, but large enough to cover the rectangle, for backgrounds
    bool _repeatEdges = false; // true: the edges repeat, and the middle is empty, for seams
    float _glow = 0, _grey = 0, _flash = 0;
};

} // namespace engine
