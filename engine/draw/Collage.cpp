#include "engine/draw/Collage.h"

namespace engine {

namespace {
struct Layer {
    size_t Page = 0; // index in the list of pages
    Sprite Picture;
};

// Copies each pixel on its own, because a page may only be available in half its size.
void Lay(const Sprite& picture, const Pixels& page, float perUnit, Pixels& onto) {
    auto pixels = [](float length) { return int(std::lround(length)); };
    int fromX = pixels(picture.U0 * float(page.W)), fromY = pixels(picture.V0 * float(page.H));
    int fromW = pixels(picture.U1 * float(page.W)) - fromX, fromH = pixels(picture.V1 * float(page.H)) - fromY;
    int toX = pixels(-picture.Room.Left * perUnit), toY = pixels(-picture.Room.Top * perUnit);
    int w = pixels((picture.W + picture.Room.Left + picture.Room.Right) * perUnit);
    int h = pixels((picture.H + picture.Room.Top + picture.Room.Bottom) * perUnit);
    for (int y = std::max(0, -toY); y < std::min(h, onto.H - toY); y++)
        for (int x = std::max(0, -toX); x < std::min(w, onto.W - toX); x++) {
            int column = std::min(fromX + x * fromW / w, page.W - 1), row = std::min(fromY + y * fromH / h, page.H - 1);
            const uint8_t* above = &page.Data[size_t(row * page.W + column) * 4];
            uint8_t* pixel = &onto.Data[size_t((toY + y) * onto.W + toX + x) * 4];
            for (int i = 0; i < 4; i++) pixel[i] = uint8_t(above[i] + pixel[i] * (255 - above[3]) / 255);
        }
}

Pixels Paint(std::vector<Pixels> pages, std::vector<Layer> layers) {
    auto& [page, first] = layers.front();
    float perUnit = (first.U1 - first.U0) * float(pages[page].W) / (first.W + first.Room.Left + first.Room.Right);
    Pixels painted{int(std::lround(first.W * perUnit)), int(std::lround(first.H * perUnit)), {}};
    painted.Data.resize(size_t(painted.W * painted.H) * 4);
    for (auto& layer : layers) Lay(layer.Picture, pages[layer.Page], perUnit, painted);
    return painted;
}
} // namespace

static bool IsRead(PageId id) {
    Page& page = PageAt(id);
    if (!page.IsStored()) return true;
    page.ReadAhead(0, false);
    return page.IsThere() && page.Ahead.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

Task<std::shared_ptr<const Sprite>> MakeCollage(std::vector<const Sprite*> pictures) {
    static constexpr float LongestWait = 10; // seconds, for pages that must be downloaded
    std::erase(pictures, nullptr);
    std::vector<PageId> ids;
    std::vector<Layer> layers;
    for (auto* picture : pictures) {
        auto known = std::ranges::find(ids, picture->Page);
        layers.push_back({size_t(known - ids.begin()), *picture});
        if (known == ids.end()) ids.push_back(picture->Page);
    }
    auto areRead = [&] { return std::ranges::count_if(ids, IsRead) == std::ssize(ids); }; // requests all pages
    if (ids.empty() || !co_await Until(areRead, RealSeconds(LongestWait))) co_return nullptr;
    std::vector<Pixels> pages;
    for (PageId id : ids) pages.push_back(PageAt(id).IsStored() ? PageAt(id).Take(0) : PageAt(id).Kept);
    Pixels painted = co_await OnWorker(Paint, std::move(pages), layers);
    Sprite collage{.W = pictures.front()->W, .H = pictures.front()->H};
    collage.Page = AddPage(std::move(painted));
    co_return std::shared_ptr<const Sprite>(new Sprite(collage), [](const Sprite* last) {
        DropPage(last->Page);
        delete last;
    });
}

} // namespace engine
