#include "engine/draw/Page.h"
#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/draw/LargePages.h"
#include "engine/draw/PackedPixels.h"
#include "engine/draw/PictureFile.h"
#include <deque>

namespace engine {

static std::deque<Page>& AllPages() {
    static std::deque<Page> pages;
    return pages;
}

Page& PageAt(PageId page) { return AllPages().at(page); }
int PageCount() { return int(AllPages().size()); }

static int shownLevel = -1;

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
PageId AddPage(std::filesystem::path picture, Pixels read) {
    Page page{.File = std::move(picture), .W = read.W, .H = read.H, .AheadLevel = std::max(shownLevel, 0)};
    std::promise<Pixels> done;
    done.set_value(std::move(read));
    page.Ahead = done.get_future();
    return Take(std::move(page));
}
PageId AddPage(Pixels pixels) { return Take({.Kept = std::move(pixels)}); }

PageId AddFieldPage(int w, int h) {
    return Take({.Kept = {w, h, std::vector<uint8_t>(size_t(w) * size_t(h) * 2)}, .Field = true});
}

void SetPageLevel(int level) { shownLevel = level; }

std::vector<PageId>& PagesAhead() {
    static std::vector<PageId> pages;
    return pages;
}

void ReadAhead(PageId id) {
    if (IsPageSent(id)) return;
    Page& page = PageAt(id);
    page.ReadAhead(shownLevel, false);
    if (!std::ranges::count(PagesAhead(), id)) PagesAhead().push_back(id);
}

bool IsPageSent(PageId id) { return shownLevel < 0 || !PageAt(id).IsStored() || PageAt(id).IsSent; }

bool IsPageReady(PageId id) {
    if (shownLevel < 0) return true;
    Page& page = PageAt(id);
    if (!page.IsStored()) return true;
    if (page.IsOnItsWay) return false;
    return page.IsSent ||
           (page.Ahead.valid() && page.Ahead.wait_for(std::chrono::seconds(0)) == std::future_status::ready);
}

// ---- where the pixels are

namespace {
struct PageSource {
    std::filesystem::path Folder;
    std::function<bool(const std::string&)> Fetch;
};
} // namespace

static PageSource& Source() {
    static PageSource source;
    return source;
}
void SetPageSource(std::filesystem::path folder, std::function<bool(const std::string&)> fetch) {
    Source() = {std::move(folder), std::move(fetch)};
}

static const char* Ending(int level) { return level ? ".half" : ".full"; }
static bool IsPicture(const std::filesystem::path& file) {
    return file.extension() == ".png" || file.extension() == ".jpg";
}

std::filesystem::path Page::Find(int level) const {
    if (IsPicture(File)) return File;
    std::error_code ignored;
    for (auto& folder : {File.parent_path(), Source().Folder})
        if (auto file = folder / (File.filename().string() + Ending(level)); std::filesystem::exists(file, ignored))
            return file;
    return {};
}

// Always true if nothing is drawn at all.
bool Page::IsThere() const { return shownLevel < 0 || !IsStored() || !Find(0).empty() || !Find(1).empty(); }

bool Page::Fetch(int level) {
    if (IsOnItsWay || IsPicture(File) || !Source().Fetch) return IsOnItsWay;
    return IsOnItsWay = Source().Fetch(File.filename().string() + Ending(level));
}

void PageArrived(const std::string& file, bool isThere) {
    auto name = std::filesystem::path(file).stem();
    for (Page& page : AllPages()) {
        if (page.File.filename() != name) continue;
        page.IsOnItsWay = false;
        if (!isThere) continue;
        page.Version++; // the renderer loads the page again
        page.IsSent = false;
        page.Ahead = {};
    }
}

// ---- reading them

static Pixels ReadPixels(const std::filesystem::path& file, int w, int h) {
    MappedFile mapped(file);
    if (IsPicture(file)) return ReadPicture(mapped.Bytes()).value_or(Pixels{});
    Pixels pixels{w, h, {}};
    size_t size = size_t(w) * size_t(h) * 4;
    pixels.Data.reserve(size);
    InLargePages(pixels.Data.data(), size);
    pixels.Data.resize(size);
    if (!UnpackPixels(mapped.Bytes(), size_t(w) * 4, pixels.Data)) pixels.Data.clear();
    return pixels;
}

struct PageReading {
    std::packaged_task<Pixels()> Task;
    std::atomic_flag Begun;
    void Run() {
        if (!Begun.test_and_set()) Task();
    }
};

// Plays that must repeat wait for these threads. Pages that a frame waits for are read side by side. A single thread
// reads all others. That's as fast as pages are sent to the graphics card, and leaves the other cores to the game.
static void Read(const std::shared_ptr<PageReading>& reading, bool isUrgent) {
    static Workers urgent(std::max(2, int(std::thread::hardware_concurrency()))), patient(1);
    (isUrgent ? urgent : patient).Add([reading] { reading->Run(); });
}

void Page::ReadAhead(int level, bool isUrgent) {
    if (!IsStored()) return;
    if (Ahead.valid() && AheadLevel == level) {
        if (isUrgent && Reading) Read(std::exchange(Reading, {}), true); // only once, although each frame calls this
        return;
    }
    AheadLevel = level;
    AheadSince = Clocks::Now(Clock::Real);
    auto file = Find(level);
    if (file.empty()) {
        Fetch(level);
        file = Find(level = !level);
    }
    int part = level ? 2 : 1;
    Reading = std::make_shared<PageReading>(
        std::packaged_task<Pixels()>([file, w = W / part, h = H / part] { return ReadPixels(file, w, h); }));
    Ahead = Reading->Task.get_future();
    Read(Reading, isUrgent);
}

Pixels Page::Take(int level) {
    ReadAhead(level, true);
    Pixels pixels = Ahead.get();
    if (!pixels.Data.empty()) return pixels;
    if (!Fetch(level) && !Source().Fetch)
        LogError("The pictures in " + File.string() + " can't be read. Build the content again");
    return {1, 1, std::vector<uint8_t>(4)};
}

void DropPage(PageId page) {
    int version = PageAt(page).Version;
    PageAt(page) = {.Version = version};
}

} // namespace engine
