#pragma once
#include "engine/draw/Page.h"

namespace engine {

struct Edges {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;
    bool operator==(const Edges&) const = default;
};

// A picture on a page. Lengths are canvas units (1440 across the screen), however many pixels the picture has. W and H
// don't include the painted shadow. It's in `Room`, outside the rectangle into which a picture is drawn.
struct Sprite {
    std::string Name;
    PageId Page = 0;
    float U0 = 0, V0 = 0, U1 = 1, V1 = 1; // the place on the page, including Room. V0 is the upper edge
    float W = 0, H = 0;
    Edges Room;               // negative where empty space was cut away
    Edges Slices;             // how far the corners reach in from the edges of W and H; they keep their size in a panel
    float Opaque = 0;         // how much of it is opaque, from the middle outwards. 1: all, which is drawn faster
    bool PlainMiddle = false; // between the corners there is only a gradient, which is drawn without the picture
    Color MiddleTop, MiddleBottom;
};

} // namespace engine
