#include "engine/draw/Letters.h"

#include <condition_variable>
#include <deque>
#include <ft2build.h>
#include <mutex>
#include <thread>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

static constexpr int PageWidth = 1024, PageHeight = 512; // some 200 letters
static constexpr int Drawn = 192; // pixels the font size has when the outline is drawn and measured
static constexpr int Stored = 48; // and on the page, times the detail
static constexpr int StoredMargin = int(LetterMaker::Margin * Stored);

namespace {

struct Job {
    std::shared_ptr<const std::string> File;
    uint32_t Id;
    int Detail;
    int Left, Bottom; // of the picture, in page pixels from the pen
    PageId Page;
    PageArea Area;
    enum { Waiting, Running, Done } State = Waiting;
    bool Wanted = false;
    std::vector<_Float16> Field;

    int Fine() const { return Drawn / Stored / Detail; } // drawn pixels to each stored one
};

// One grid of squared distances. Transform turns "0 where something is" into the distance to the nearest something.
struct Distances {
    int W, H;
    std::vector<float> Values;
    std::vector<float> Before, Border;
    std::vector<int> Nearest;

    Distances(int w, int h, float value) : W(w), H(h), Values(size_t(w) * size_t(h), value) {
        size_t longest = size_t(std::max(w, h)) + 1;
        Before.resize(longest), Border.resize(longest + 1), Nearest.resize(longest);
    }
    float& At(int x, int y) { return Values[size_t(y) * size_t(W) + size_t(x)]; }

    // One row or column: the lower envelope of the parabolas that stand on its values.
    void Line(float* values, int count, int step) {
        int last = 0;
        Nearest[0] = 0, Border[0] = -1e20f, Border[1] = 1e20f;
        for (int i = 0; i < count; i++) Before[size_t(i)] = values[i * step];
        for (int i = 1; i < count; i++) {
            float meet;
            for (;; last--) {
                int other = Nearest[size_t(last)];
                meet =
                    (Before[size_t(i)] - Before[size_t(other)] + float(i * i - other * other)) / float(2 * (i - other));
                if (meet > Border[size_t(last)]) break;
            }
            last++;
            Nearest[size_t(last)] = i, Border[size_t(last)] = meet, Border[size_t(last) + 1] = 1e20f;
        }
        for (int i = 0, at = 0; i < count; i++) {
            while (Border[size_t(at) + 1] < float(i)) at++;
            int other = Nearest[size_t(at)];
            values[i * step] = float((i - other) * (i - other)) + Before[size_t(other)];
        }
    }
    void Transform(int fine) {
        for (int x = 0; x < W; x++) Line(&At(x, 0), H, W);
        for (int y = 0; y < H; y++)
            if (y % fine == fine / 2 || y % fine == fine / 2 - 1) Line(&At(0, y), W, 1); // the only rows that are read
    }
};

// FreeType is not made for several threads, so each has its own.
class Outlines {
public:
    ~Outlines() {
        for (auto& [file, face] : _faces) FT_Done_Face(face);
        if (_library) FT_Done_FreeType(_library);
    }
    std::vector<uint8_t> Draw(const Job& job) {
        int w = job.Area.W * job.Fine(), h = job.Area.H * job.Fine();
        std::vector<uint8_t> grey(size_t(w) * size_t(h));
        FT_Face face = Open(job.File);
        if (!face || FT_Load_Glyph(face, job.Id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return grey;
        FT_Outline& outline = face->glyph->outline;
        FT_Outline_Translate(&outline, -job.Left * job.Fine() * 64, -job.Bottom * job.Fine() * 64);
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

void Measure(Job& job, const std::vector<uint8_t>& grey) {
    int w = job.Area.W, h = job.Area.H, fine = job.Fine();
    Distances inside(w * fine, h * fine, 0), outside(w * fine, h * fine, 1e10f);
    for (size_t i = 0; i < grey.size(); i++) {
        if (!grey[i]) continue;
        float cover = float(grey[i]) / 255, in = std::max(0.f, cover - 0.5f), out = std::max(0.f, 0.5f - cover);
        inside.Values[i] = grey[i] == 255 ? 1e10f : in * in;
        outside.Values[i] = grey[i] == 255 ? 0 : out * out;
    }
    inside.Transform(fine);
    outside.Transform(fine);
    job.Field.resize(size_t(w) * size_t(h));
    for (int y = 0; y < h; y++)
        for (int x = 0; x < w; x++) {
            float sum = 0;
            for (int dy : {fine / 2 - 1, fine / 2})
                for (int dx : {fine / 2 - 1, fine / 2}) {
                    int fx = x * fine + dx, fy = y * fine + dy;
                    sum += std::sqrt(inside.At(fx, fy)) - std::sqrt(outside.At(fx, fy));
                }
            float distance = sum / 4 / (LetterMaker::Margin * Drawn);
            job.Field[size_t(y) * size_t(w) + size_t(x)] = _Float16(std::clamp(0.5f + distance / 2, 0.f, 1.f));
        }
}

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
        {
            std::lock_guard lock(_lock);
            _closed = true;
        }
        _news.notify_all();
    }

    Shelves Places;

    void Add(std::shared_ptr<Job> job, bool wanted) {
        std::lock_guard lock(_lock);
        job->Wanted = wanted;
        (wanted ? _wanted : _later).push_back(job);
        if (wanted) _open++;
        _jobs[Key(job->Page, job->Area.X, job->Area.Y)] = job;
        if (_wanted.size() + _later.size() > 8 && _workers.empty()) Employ();
        _news.notify_one();
    }
    void Want(PageId page, int x, int y) {
        std::lock_guard lock(_lock);
        auto found = _jobs.find(Key(page, x, y));
        if (found == _jobs.end() || found->second->Wanted) return;
        found->second->Wanted = true;
        if (found->second->State == Job::Done) return;
        _open++;
        _wanted.push_back(found->second);
    }
    void Finish() {
        std::unique_lock lock(_lock);
        while (_open > 0)
            if (auto job = Take(_wanted)) Make(lock, *job, _ownOutlines);
            else _news.wait(lock);
        for (auto& job : std::exchange(_made, {})) Deliver(*job);
    }

private:
    static uint64_t Key(PageId page, int x, int y) { return uint64_t(page) << 32 | uint64_t(y) << 16 | uint64_t(x); }

    static std::shared_ptr<Job> Take(std::deque<std::shared_ptr<Job>>& from) {
        while (!from.empty()) {
            auto job = from.front();
            from.pop_front();
            if (job->State == Job::Waiting) return job;
        }
        return nullptr;
    }
    void Make(std::unique_lock<std::mutex>& lock, Job& job, Outlines& outlines) {
        job.State = Job::Running;
        lock.unlock();
        Measure(job, outlines.Draw(job));
        lock.lock();
        job.State = Job::Done;
        if (job.Wanted) _open--;
        _made.push_back(_jobs[Key(job.Page, job.Area.X, job.Area.Y)]);
        _news.notify_all();
    }
    void Deliver(Job& job) {
        Page& page = PageAt(job.Page);
        for (int row = 0; row < job.Area.H; row++)
            std::memcpy(&page.Kept.Data[(size_t(job.Area.Y + row) * PageWidth + size_t(job.Area.X)) * 2],
                        &job.Field[size_t(row) * size_t(job.Area.W)], size_t(job.Area.W) * 2);
        page.Changed.push_back(job.Area);
        _jobs.erase(Key(job.Page, job.Area.X, job.Area.Y));
    }
    void Employ() {
        for (int i = 0; i < 4; i++) _workers.emplace_back([this] { Work(); });
    }
    void Work() {
        Outlines outlines;
        std::unique_lock lock(_lock);
        while (!_closed) {
            auto job = Take(_wanted);
            if (!job) job = Take(_later);
            if (job) Make(lock, *job, outlines);
            else _news.wait(lock);
        }
    }

    std::mutex _lock;
    std::condition_variable _news;
    std::deque<std::shared_ptr<Job>> _wanted, _later;
    std::vector<std::shared_ptr<Job>> _made;
    std::map<uint64_t, std::shared_ptr<Job>> _jobs; // until they lie on their page
    int _open = 0;                                  // wanted and not done
    bool _closed = false;
    Outlines _ownOutlines;
    std::vector<std::jthread> _workers;
};

Workshop& Shop() {
    static Workshop workshop;
    return workshop;
}

} // namespace

Letter LetterMaker::Order(std::shared_ptr<const std::string> file, uint32_t id, Rect box, int detail, bool soon) {
    if (box.W <= 0 || box.H <= 0) return {.Empty = true};
    float stored = float(Stored * detail);
    int margin = StoredMargin * detail;
    int left = int(std::floor(box.X * stored)) - margin, right = int(std::ceil((box.X + box.W) * stored)) + margin;
    int bottom = int(std::floor(box.Y * stored)) - margin, top = int(std::ceil((box.Y + box.H) * stored)) + margin;
    auto [page, area] = Shop().Places.Place(right - left, top - bottom);
    Shop().Add(std::make_shared<Job>(std::move(file), id, detail, left, bottom, page, area), soon);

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

void LetterMaker::Hurry(const Letter& letter) {
    Shop().Want(letter.Page, int(std::lround(letter.U0 * PageWidth)), int(std::lround(letter.V0 * PageHeight)));
}

void LetterMaker::Finish() { Shop().Finish(); }

} // namespace engine
