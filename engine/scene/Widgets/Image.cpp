/*
 * Places a picture in its object's rectangle and draws it whole, grown or partly uncovered. Draw
 * gets the place from PictureArea. A fill below 1 then either shortens that area through GrownArea
 * or hands over to DrawPart.
 */
#include "engine/scene/Widgets/Image.h"

namespace engine {

Rect Image::PictureArea(Rect area) const {
    if (!_picture) return area;
    Vec2 size{_picture->W, _picture->H}, middle = area.Centre();
    if (area.W > 0 || area.H > 0) {
        if (!_keepShape && !_covers) return area;
        float across = area.W / size.X, up = area.H / size.Y;
        // A picture of 100 by 50 in a rectangle of 200 by 200 has the factors 2 and 4. Covering
        // takes 4 and gives 400 by 200, keeping the shape takes 2 and gives 200 by 100.
        size = size * (_covers ? std::max(across, up) : std::min(across, up));
    }
    return {middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y};
}

Rect Image::GrownArea(Rect area) const { // keeps round ends round
    float length = std::min(area.W, std::max(area.H, area.W * _fill));
    if (_fillFrom == FillFrom::Right) area.X += area.W - length;
    area.W = length;
    return area;
}

void Image::DrawPart(DrawList& list, const Affine& place, Rect area, const Paint& paint) const {
    // The order of FillFrom matters: the values before Clockwise are passed on as Side numbers,
    // and Grows compares with Right.
    if (_fillFrom >= FillFrom::Clockwise)
        list.FillRadial(place, area, *_picture, _fill, paint, _fillStart, _fillFrom == FillFrom::Clockwise);
    else list.Fill(place, area, *_picture, Side(int(_fillFrom)), _fill, paint);
}

void Image::Draw(DrawList& list, const DrawContext& context) {
    if (!_picture || _fill <= 0) return;
    Paint paint{_tint.Faded(context.Alpha), _glow, _grey, _flash};
    if (paint.Tint.A == 0) return;
    Rect area = PictureArea(context.Area);
    if (_fill < 1 && Grows()) area = GrownArea(area);
    else if (_fill < 1) return DrawPart(list, context.Matrix, area, paint);
    if (_repeatEdges) list.Frame(context.Matrix, area, *_picture, paint, _corners);
    else if (_picture->Slices == Edges{}) list.Image(context.Matrix, area, *_picture, paint);
    else list.Panel(context.Matrix, area, *_picture, paint, _corners);
}

COMPONENT(Image)

} // namespace engine
