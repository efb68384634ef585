#pragma once
#include "engine/core/Core.h"

#include <filesystem>
#include <future>

namespace engine {

// A page is one texture; most hold many pictures. Pages are known before there is a window: the renderer reads their
// pixels when it first draws them, so a run without a screen never loads any. What hasn't been drawn for some seconds
// leaves the memory, and is read again within the frame that needs it.
using PageId = uint16_t;

struct Pixels { // four bytes each: blue, green, red, alpha; upper row first; colours already multiplied by alpha
    int W = 0, H = 0;
    std::vector<uint8_t> Data;
};

// Packed pixels lie in FILE.full, and in FILE.half for small windows; one stands in for the other. A PNG or JPEG is
// read as it is.
PageId AddPage(std::filesystem::path file, int w, int h);
PageId AddPage(std::filesystem::path picture, Pixels read); // a PNG or JPEG that was just read to see whether it is one
PageId AddPage(Pixels pixels);                              // a picture that came at run time
void DropPage(PageId page);                                 // its number may be given to a later page

// Reads it on another thread, so that it is there when it is drawn.
void ReadAhead(PageId page);
bool IsPageSent(PageId page);  // to the graphics card
constexpr int SentAhead = 2;   // so many of them reach the graphics card in one frame, before they are drawn
bool IsPageReady(PageId page); // to be drawn without waiting; always, when nothing is drawn at all

// Pages may come from elsewhere while the game runs. `fetch` is asked for the file of a page that is about to be shown
// and is missing or damaged, "board-0.full"; it says whether it will come. Until then the page is see-through, or shows
// its other size. Files that came lie in `folder`.
void SetPageSource(std::filesystem::path folder, std::function<bool(const std::string& file)> fetch);
void PageArrived(const std::string& file, bool isThere); // false: nobody needs to wait for it any more

// Distances to the outline of letters instead of colours: half precision numbers, one a pixel. See Font.h.
PageId AddFieldPage(int w, int h);

struct PageArea {
    int X = 0, Y = 0, W = 0, H = 0;
};

struct PageReading;

// What the renderer knows of a page. `Version` grows with every new use of the number, `Changed` with every change.
struct Page {
    std::filesystem::path File;
    int W = 0, H = 0; // of the file
    Pixels Kept;
    bool Field = false;
    int Version = 0;
    std::vector<PageArea> Changed;
    std::future<Pixels> Ahead;
    std::shared_ptr<PageReading> Reading;
    int AheadLevel = 0;
    double AheadSince = 0;   // in real time
    bool IsLoaded = false;   // the renderer has it
    bool IsOnItsWay = false; // from elsewhere

    bool IsStored() const { return !File.empty(); }
    bool Exists() const { return IsStored() || !Kept.Data.empty(); }
    int PixelBytes() const { return Field ? 2 : 4; }
    bool IsThere() const; // in one size at least
    void ReadAhead(int level, bool isUrgent);
    Pixels Take(int level); // one clear pixel when the file can't be read

private:
    std::filesystem::path Find(int level) const;
    bool Fetch(int level);
};

// Level 0 is the full size, level 1 half of it. The renderer says which one it draws; -1 before there is any.
void SetPageLevel(int level);
Page& PageAt(PageId page);
int PageCount();
std::vector<PageId>& PagesAhead(); // asked for, and not drawn yet

} // namespace engine
