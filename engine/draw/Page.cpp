#include "engine/draw/Page.h"
#include "engine/core/Errors.h"
#include "engine/core/Files.h"
#include "engine/draw/PackedPixels.h"
#include <deque>

namespace engine {

static std::deque<Page>& AllPages() {
    static std::deque<Page> pages;
    return pages;
}

Page& PageAt(PageId page) { return AllPages().at(page); }
int PageCount() { return int(AllPages().size()); }

static PageId FreePage() {
    auto& pages = AllPages();
    for (size_t i = 0; i < pages.size(); i++)
        if (!pages[i].Exists()) return PageId(i);
    pages.emplace_back();
    return PageId(pages.size() - 1);
}

static PageId Take(Page page) {
    PageId id = FreePage();
    page.Version = PageAt(id).Version + 1;
    PageAt(id) = std::move(page);
    return id;
}

PageId AddPage(std::filesystem::path file, int w, int h) { return Take({.File = std::move(file), .W = w, .H = h}); }
PageId AddPage(Pixels pixels) { return Take({.Kept = std::move(pixels)}); }

PageId AddFieldPage(int w, int h) {
    return Take({.Kept = {w, h, std::vector<uint8_t>(size_t(w) * size_t(h) * 2)}, .Field = true});
}

void ChangePage(PageId id, int x, int y, const Pixels& part) {
    Page& page = PageAt(id);
    Pixels& kept = page.Kept;
    int x0 = std::max(x, 0), x1 = std::min(x + part.W, kept.W);
    int y0 = std::max(y, 0), y1 = std::min(y + part.H, kept.H);
    if (x0 >= x1 || y0 >= y1) return;
    for (int row = y0; row < y1; row++)
        std::memcpy(&kept.Data[(size_t(row) * size_t(kept.W) + size_t(x0)) * 4],
                    &part.Data[(size_t(row - y) * size_t(part.W) + size_t(x0 - x)) * 4], size_t(x1 - x0) * 4);
    page.Changed.push_back({x0, y0, x1 - x0, y1 - y0});
}

static int shownLevel = -1;
void SetPageLevel(int level) { shownLevel = level; }

void ReadAhead(PageId id) {
    Page& page = PageAt(id);
    if (shownLevel >= 0 && !page.IsLoaded) page.ReadAhead(shownLevel);
}

bool IsPageReady(PageId id) {
    Page& page = PageAt(id);
    return shownLevel < 0 || !page.IsStored() || page.IsLoaded ||
           (page.Ahead.valid() && page.Ahead.wait_for(std::chrono::seconds(0)) == std::future_status::ready);
}

static Pixels ReadPixels(const std::filesystem::path& file, int w, int h) {
    Pixels pixels{w, h, std::vector<uint8_t>(size_t(w) * size_t(h) * 4)};
    if (!UnpackPixels(MappedFile(file).Bytes(), size_t(w) * 4, pixels.Data)) pixels.Data.clear();
    return pixels;
}

void Page::ReadAhead(int level) {
    if (!IsStored() || (Ahead.valid() && AheadLevel == level)) return;
    AheadLevel = level;
    AheadSeconds = 0;
    Ahead = level ? std::async(std::launch::async, ReadPixels, File.string() + ".half", W / 2, H / 2)
                  : std::async(std::launch::async, ReadPixels, File.string() + ".full", W, H);
}

Pixels Page::Take(int level) {
    ReadAhead(level);
    Pixels pixels = Ahead.get();
    if (!pixels.Data.empty()) return pixels;
    ReportError("The pictures in " + File.string() + " can't be read; build the content again");
    return {1, 1, std::vector<uint8_t>(4)};
}

void DropPage(PageId page) {
    int version = PageAt(page).Version;
    PageAt(page) = {.Version = version};
}

} // namespace engine
