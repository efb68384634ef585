#pragma once
#include "engine/core/Core.h"

#include <filesystem>
#include <future>

namespace engine {

// A page is one texture, and most pages hold many pictures. The renderer reads the pixels of a page when it first draws
// the page, so a game without a screen never loads any. Pages that haven't been drawn for some seconds leave the
// memory. The next frame that needs them reads them again.
using PageId = uint16_t;

struct Pixels { // four bytes each: blue, green, red, alpha; upper row first; colours already multiplied by alpha
    int W = 0, H = 0;
    std::vector<uint8_t> Data;
};

// The packed pixels are in FILE.full and, for small windows, in FILE.half. If one of them is missing, the other is
// used. A PNG or JPEG is read as it is.
PageId AddPage(std::filesystem::path file, int w, int h);
PageId AddPage(std::filesystem::path picture, Pixels read); // for a PNG or JPEG that was already read to check it
PageId AddPage(Pixels pixels);                              // for a picture that the game has made itself
void DropPage(PageId page);                                 // its number may be given to a later page

// Reads the page on another thread, so that it's there when it's drawn.
void ReadAhead(PageId page);
bool IsPageSent(PageId page);  // whether the graphics card already has it
constexpr int SentAhead = 2;   // so many pages are sent to the graphics card in one frame before they are drawn
bool IsPageReady(PageId page); // whether it can be drawn without waiting. Always true if nothing is drawn at all

// Pages can be downloaded while the game runs. If a page is needed and its file is missing or damaged, `fetch` gets the
// file's name, like "board-0.full", and returns whether the file will arrive. Until then the page is transparent or
// shows its other size. Downloaded files are in `folder`.
void SetPageSource(std::filesystem::path folder, std::function<bool(const std::string& file)> fetch);
void PageArrived(const std::string& file, bool isThere); // false: the download failed, so nothing should wait for it

// A page with distances to the outlines of letters instead of colours: one half-precision number for each pixel. See
// Letters.h.
PageId AddFieldPage(int w, int h);

struct PageArea {
    int X = 0, Y = 0, W = 0, H = 0;
};

struct PageReading;

// What the renderer knows about a page. `Version` grows whenever the page gets other contents. `Changed` lists the
// areas that changed since the renderer last sent them.
struct Page {
    std::filesystem::path File;
    int W = 0, H = 0; // the picture's size in the file
    Pixels Kept;
    bool Field = false;
    int Version = 0;
    std::vector<PageArea> Changed;
    std::future<Pixels> Ahead;
    std::shared_ptr<PageReading> Reading;
    int AheadLevel = 0;
    double AheadSince = 0;   // the second of real time at which reading ahead began
    bool IsSent = false;     // true: its newest pixels are on the graphics card
    bool IsOnItsWay = false; // it's being downloaded

    bool IsStored() const { return !File.empty(); }
    bool Exists() const { return IsStored() || !Kept.Data.empty(); }
    int PixelBytes() const { return Field ? 2 : 4; }
    bool IsThere() const; // whether at least one size of the file is on this device
    void ReadAhead(int level, bool isUrgent);
    Pixels Take(int level); // returns one transparent pixel if the file can't be read

private:
    std::filesystem::path Find(int level) const;
    bool Fetch(int level);
};

// Level 0 is the full size, level 1 half of it. The renderer sets the level that it draws. -1: there is no renderer
// yet.
void SetPageLevel(int level);
Page& PageAt(PageId page);
int PageCount();
std::vector<PageId>& PagesAhead(); // pages that ReadAhead has requested and that weren't drawn yet

} // namespace engine
