#pragma once
#include "tools/content/Drawing.h"
#include <cstring>

// Pixels of four bytes: blue, green, red and alpha. The colours are multiplied by alpha. The upper row comes first.
struct Raster {
    int W = 0, H = 0;
    std::string Bytes;

    Raster() = default;
    Raster(int w, int h) : W(w), H(h), Bytes(size_t(w) * size_t(h) * 4, '\0') {}
    char* At(int x, int y) { return Bytes.data() + (size_t(y) * size_t(W) + size_t(x)) * 4; }
    const char* At(int x, int y) const { return const_cast<Raster*>(this)->At(x, y); }
    uint8_t Alpha(int x, int y) const { return uint8_t(At(x, y)[3]); }
};

struct DrawnPicture {
    Raster Pixels;             // without the empty space around the drawing
    int Left = 0, Top = 0;     // where the layout rectangle begins in Pixels
    int Right = 0, Bottom = 0; // how far Pixels reach beyond the layout rectangle
};

// Draws a picture, or takes it from the shared cache if any clone has drawn it before.
DrawnPicture Draw(const Picture& picture);
std::string Png(const Raster& picture);
uint64_t FingerprintOf(const Picture& picture);
