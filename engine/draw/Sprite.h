#pragma once
#include "engine/draw/Page.h"

namespace engine {

struct Edges {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;
    bool operator==(const Edges&) const = default;
};

// A picture on a page. Lengths are canvas units (1440 across the screen), whatever the number of pixels behind them.
// W and H leave out the baked shadow: it lies in `Room`, outside of the rectangle a picture is drawn into.
struct Sprite {
    std::string Name;
    PageId Page = 0;
    float U0 = 0, V0 = 0, U1 = 1, V1 = 1; // on the page, with its room; V0 is the upper edge
    float W = 0, H = 0;
    Edges Room;       // negative where empty space was cut away
    Edges Slices;     // how far the corners reach in from the edges of W and H; they keep their size in a panel
    float Opaque = 0; // so much of it, from the middle out, has no see-through pixel; 1: all, then it is drawn faster
    bool PlainMiddle = false; // between the corners lies nothing but a slope of colour, drawn without the picture
    Color MiddleTop, MiddleBottom;
};

} // namespace engine
