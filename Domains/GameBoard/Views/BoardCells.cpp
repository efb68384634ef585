/*
 * Paints the background of the board in two alternating pictures. They are looked up once on
 * creation and then drawn for each cell, scaled to the area the component gets.
 */
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Looks.h"

namespace {

// Draws the empty cells like a chessboard.
class BoardCells : public Drawable {
    void Created() override {
        _light = FindPicture("cell-light");
        _dark = FindPicture("cell-dark");
    }
    void Draw(DrawList& list, const DrawContext& context) override {
        Vec2 size{context.Area.W / IGridDataProvider::Width, context.Area.H / IGridDataProvider::Height};
        for (int32_t x = 0; x < IGridDataProvider::Width; ++x)
            for (int32_t y = 0; y < IGridDataProvider::Height; ++y) {
                // Neighbours differ by one in x + y, so they alternate: {0, 0} is light, {1, 0}
                // dark and {1, 1} light again.
                auto* picture = (x + y) % 2 ? _dark : _light;
                Rect place{context.Area.X + float(x) * size.X, context.Area.Y + float(y) * size.Y, size.X, size.Y};
                // A picture that wasn't found leaves its cells unpainted.
                if (picture) list.Image(context.Matrix, place, *picture, {Color().Faded(context.Alpha)});
            }
    }
    const Sprite *_light = nullptr, *_dark = nullptr;
};
COMPONENT(BoardCells)

} // namespace
