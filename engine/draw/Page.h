#pragma once
#include "engine/core/Core.h"
#include "engine/core/Files.h"

namespace engine {

// A page is one texture; most hold many pictures. Pages are known before there is a window: the renderer asks for their
// pixels when it first draws them, so a run without a screen never loads any.
using PageId = uint16_t;

struct Pixels { // four bytes each: blue, green, red, alpha; upper row first; colours already multiplied by alpha
    int W = 0, H = 0;
    std::vector<uint8_t> Data;
};

struct StoredPixels { // the same in a file; without bytes when that can't be read
    int W = 0, H = 0;
    MappedFile File;
};

// Level 0 is the full size, level 1 half of it for small windows. Asked again when the window grows or shrinks past
// that.
PageId AddPage(std::function<StoredPixels(int level)> load);
PageId AddPage(Pixels pixels); // a picture that came at run time; it can be changed
void ChangePage(PageId page, int x, int y, const Pixels& part);
void DropPage(PageId page); // its number may be given to a later page

// Distances to the outline of letters instead of colours: half precision numbers, one a pixel. See Font.h.
PageId AddFieldPage(int w, int h);

struct PageArea {
    int X = 0, Y = 0, W = 0, H = 0;
};

// What the renderer knows of a page. `Version` grows with every new use of the number, `Changed` with every change.
struct Page {
    std::function<StoredPixels(int level)> Load;
    Pixels Kept;
    bool Field = false;
    int Version = 0;
    std::vector<PageArea> Changed;

    bool Exists() const { return Load || !Kept.Data.empty(); }
    int PixelBytes() const { return Field ? 2 : 4; }
};
Page& PageAt(PageId page);
int PageCount();

} // namespace engine
