#include "engine/draw/Letters.h"
#include "engine/core/Workers.h"
#include "engine/draw/DistanceField.h"

#include <atomic>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

static constexpr int PageWidth = 1024, PageHeight = 512; // about 200 letters
static constexpr int Drawn = 192; // pixels of the font size while the outline is drawn and measured
static constexpr int Stored = 48; // pixels of the font size on the page, multiplied by the detail
static constexpr int StoredMargin = int(LetterMaker::Margin * Stored);

namespace {

// FreeType can't be shared by several threads, so each thread has its own.
class Outlines {
public:
    ~Outlines() {
        for (auto& [file, face] : _faces) FT_Done_Face(face);
        if (_library) FT_Done_FreeType(_library);
    }
    // The lower left corner of the picture is at `left`, `bottom`, in pixels from the pen.
    std::vector<uint8_t> Draw(const std::shared_ptr<const std::string>& file, uint32_t id, int left, int bottom, int w,
                              int h) {
        std::vector<uint8_t> grey(size_t(w) * size_t(h));
        FT_Face face = Open(file);
        if (!face || FT_Load_Glyph(face, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return grey;
        FT_Outline& outline = face->glyph->outline;
        FT_Outline_Translate(&outline, -left * 64, -bottom * 64);
        FT_Bitmap bitmap{};
        bitmap.width = unsigned(w), bitmap.rows = unsigned(h), bitmap.pitch = w;
        bitmap.buffer = grey.data(), bitmap.num_grays = 256, bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
        FT_Outline_Get_Bitmap(_library, &outline, &bitmap);
        return grey;
    }

private:
    FT_Face Open(const std::shared_ptr<const std::string>& file) {
        FT_Face& face = _faces[file];
        if (face || (!_library && FT_Init_FreeType(&_library))) return face;
        auto* bytes = reinterpret_cast<const FT_Byte*>(file->data());
        if (FT_New_Memory_Face(_library, bytes, FT_Long(file->size()), 0, &face)) return face = nullptr;
        FT_Set_Pixel_Sizes(face, 0, Drawn);
        return face;
    }
    FT_Library _library = nullptr;
    std::map<std::shared_ptr<const std::string>, FT_Face> _faces;
};

// A letter that isn't on its page yet.
struct Job {
    std::shared_ptr<const std::string> File;
    uint32_t Id;
    int Detail;
    int Left, Bottom; // the picture's lower left corner, in page pixels from the pen
    PageId Page;
    PageArea Area;
    std::vector<_Float16> Field;
    std::atomic<bool> Begun = false, Done = false;

    void Make() {
        if (Begun.exchange(true)) return; // another thread has taken this job
        thread_local Outlines outlines;
        int fine = Drawn / Stored / Detail; // drawn pixels for each stored one
        auto grey = outlines.Draw(File, Id, Left * fine, Bottom * fine, Area.W * fine, Area.H * fine);
        Field = DistanceField(grey, Area.W, Area.H, fine, LetterMaker::Margin * Drawn);
        Done = true;
        Done.notify_all();
    }
    void PutOnPage() const {
        auto& page = PageAt(Page);
        for (int row = 0; row < Area.H; row++)
            std::memcpy(&page.Kept.Data[(size_t(Area.Y + row) * PageWidth + size_t(Area.X)) * 2],
                        &Field[size_t(row) * size_t(Area.W)], size_t(Area.W) * 2);
        page.Changed.push_back(Area);
    }
};

// Letters side by side in rows, on as many pages as they need.
class Shelves {
public:
    std::pair<PageId, PageArea> Place(int w, int h) {
        if (_x + w + 1 > PageWidth) _x = 1, _y += _rowHeight + 1, _rowHeight = 0;
        if (_y + h + 1 > PageHeight) {
            _page = AddFieldPage(PageWidth, PageHeight);
            _x = _y = 1, _rowHeight = 0;
        }
        PageArea area{_x, _y, w, h};
        _x += w + 1;
        _rowHeight = std::max(_rowHeight, h);
        return {_page, area};
    }

private:
    PageId _page = 0;
    int _x = 1, _y = PageHeight, _rowHeight = 0;
};

class Workshop {
public:
    ~Workshop() {
        for (auto& job : _ordered) job->Begun = true; // nobody needs these letters any more
    }
    void Add(const std::shared_ptr<Job>& job) {
        _ordered.push_back(job);
        _workers.Add([job] { job->Make(); });
    }
    void Finish() {
        for (auto& job : _ordered) job->Make();
        for (auto& job : _ordered) {
            job->Done.wait(false);
            job->PutOnPage();
        }
        _ordered.clear();
    }
    Shelves Places;

private:
    std::vector<std::shared_ptr<Job>> _ordered;
    Workers _workers{4};
};

Workshop& Shop() {
    static Workshop workshop;
    return workshop;
}

} // namespace

Letter LetterMaker::Order(std::shared_ptr<const std::string> file, uint32_t id, Rect box, int detail) {
    if (box.W <= 0 || box.H <= 0) return {.Empty = true};
    float stored = float(Stored * detail);
    int margin = StoredMargin * detail;
    int left = int(std::floor(box.X * stored)) - margin, right = int(std::ceil((box.X + box.W) * stored)) + margin;
    int bottom = int(std::floor(box.Y * stored)) - margin, top = int(std::ceil((box.Y + box.H) * stored)) + margin;
    auto [page, area] = Shop().Places.Place(right - left, top - bottom);
    Shop().Add(std::make_shared<Job>(std::move(file), id, detail, left, bottom, page, area));

    auto across = [](int pixel) { return float(pixel) / PageWidth; };
    auto down = [](int pixel) { return float(pixel) / PageHeight; };
    return {.Page = page,
            .U0 = across(area.X),
            .V0 = down(area.Y),
            .U1 = across(area.X + area.W),
            .V1 = down(area.Y + area.H),
            .Left = float(left) / stored,
            .Bottom = float(bottom) / stored,
            .W = float(area.W) / stored,
            .H = float(area.H) / stored};
}

void LetterMaker::Finish() { Shop().Finish(); }

} // namespace engine
