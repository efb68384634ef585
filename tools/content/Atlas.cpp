#include "tools/content/Atlas.h"
#include "engine/draw/PackedPixels.h"
#include "tools/content/Bundles.h"
#include "tools/content/Catalogue.h"
#include "tools/content/Fault.h"
#include "tools/content/Raster.h"
#include <algorithm>
#include <atomic>
#include <cmath>
#include <iostream>
#include <map>
#include <span>
#include <unistd.h>

// Raise this number when pages are packed or written differently.
static constexpr int packingVersion = 8;
static constexpr int pageSize = 1024, gap = 8;

namespace {

struct Place {
    const Picture* What;
    DrawnPicture Drawn;
    int Page = 0, X = 0, Y = 0;
};

struct PageSize {
    int W = 0, H = 0;
};

int Even(int length) { return length + (length & 1); } // so that the page in half size has whole pixels, too

// Places pictures in rows from left to right, the tallest first. Returns how much of the page they need.
PageSize Pack(std::span<Place> places) {
    std::vector<Place*> sorted;
    for (Place& place : places) sorted.push_back(&place);
    std::ranges::sort(sorted, {}, [](const Place* p) { return std::pair(-p->Drawn.Pixels.H, p->What->Name); });
    PageSize page;
    int x = 0, y = 0, row = 0;
    for (Place* place : sorted) {
        int w = Even(place->Drawn.Pixels.W), h = Even(place->Drawn.Pixels.H);
        if (x && x + w > pageSize) x = 0, y += row + gap, row = 0;
        place->X = x;
        place->Y = y;
        page = {std::max(page.W, x + w), std::max(page.H, y + h)};
        x += w + gap;
        row = std::max(row, h);
    }
    return page;
}

// Neighbours in the sources are shown together. They share a page, so that the game loads no more pages than it needs.
std::vector<PageSize> PackAll(std::span<Place> places) {
    std::vector<PageSize> pages;
    for (size_t first = 0, count; first < places.size(); first += count) {
        for (count = 1; first + count < places.size(); count++)
            if (Pack(places.subspan(first, count + 1)).H > pageSize) break;
        pages.push_back(Pack(places.subspan(first, count)));
        for (Place& place : places.subspan(first, count)) place.Page = int(pages.size()) - 1;
    }
    return pages;
}

// Repeats the picture's edge over half the gap, so that smooth scaling never mixes in a neighbour.
void Paste(Raster& page, const Place& place) {
    const Raster& picture = place.Drawn.Pixels;
    for (int y = std::max(-gap / 2, -place.Y); y < picture.H + gap / 2 && place.Y + y < page.H; y++)
        for (int x = std::max(-gap / 2, -place.X); x < picture.W + gap / 2 && place.X + x < page.W; x++)
            std::memcpy(page.At(place.X + x, place.Y + y),
                        picture.At(std::clamp(x, 0, picture.W - 1), std::clamp(y, 0, picture.H - 1)), 4);
}

Raster Halved(const Raster& full) {
    Raster half(full.W / 2, full.H / 2);
    for (int y = 0; y < half.H; y++)
        for (int x = 0; x < half.W; x++)
            for (int part = 0; part < 4; part++) {
                auto at = [&](int dx, int dy) { return int(uint8_t(full.At(2 * x + dx, 2 * y + dy)[part])); };
                half.At(x, y)[part] = char((at(0, 0) + at(1, 0) + at(0, 1) + at(1, 1) + 2) / 4);
            }
    return half;
}

// How far the opaque middle of the picture reaches, without pixels beside transparent ones. 1: the whole picture.
double Opaque(const Raster& raster) {
    double part = 1;
    for (int y = 0; y < raster.H; y++)
        for (int x = 0; x < raster.W; x++) {
            if (raster.Alpha(x, y) == 255) continue;
            double across = (std::abs(2 * x + 1 - raster.W) - 3.0) / raster.W;
            double up = (std::abs(2 * y + 1 - raster.H) - 3.0) / raster.H;
            part = std::min(part, std::max({across, up, 0.0}));
        }
    return part;
}

// If the middle of a panel is a plain gradient, the game draws it without the picture, which halves the work for large
// panels. Returns the colours of its upper and lower edge, or nothing.
std::string PlainMiddle(const Picture& p, const DrawnPicture& d) {
    double k = p.Density;
    int left = d.Left + int(std::ceil(p.Slices[0] * k)), right = d.Pixels.W - d.Right - int(std::ceil(p.Slices[2] * k));
    int top = d.Top + int(std::ceil(p.Slices[1] * k)), bottom = d.Pixels.H - d.Bottom - int(std::ceil(p.Slices[3] * k));
    if (p.Slices[0] <= 0 || p.Slices[1] <= 0 || right - left < 2 || bottom - top < 2) return "";
    auto part = [&](int x, int y, int i) { return int(uint8_t(d.Pixels.At(x, y)[i])); };
    for (int y = top; y < bottom; y++)
        for (int x = left; x < right; x++)
            for (int i = 0; i < 4; i++) {
                int first = part(left, top, i), last = part(left, bottom - 1, i);
                double slope = first + (last - first) * double(y - top) / (bottom - 1 - top);
                if (part(x, y, 3) != 255 || std::abs(part(x, y, i) - slope) > 1.5) return "";
            }
    char colours[40];
    auto colour = [&](int y) { return part(left, y, 2) << 16 | part(left, y, 1) << 8 | part(left, y, 0); };
    std::snprintf(colours, sizeof colours, " %d %d", colour(top), colour(bottom - 1));
    return colours;
}

std::string Line(const Place& place) {
    const Picture& p = *place.What;
    const DrawnPicture& d = place.Drawn;
    char line[400];
    double k = p.Density;
    std::snprintf(line, sizeof line, "picture %s %d %d %d %d %d %g %g %g %g %g %g %g %g %g %g %g", p.Name.c_str(),
                  place.Page, place.X, place.Y, d.Pixels.W, d.Pixels.H, p.W * p.Scale, p.H * p.Scale, d.Left / k,
                  d.Top / k, d.Right / k, d.Bottom / k, p.Slices[0], p.Slices[1], p.Slices[2], p.Slices[3],
                  Opaque(d.Pixels));
    return line + PlainMiddle(p, d) + "\n";
}

// Pictures with pages of their own.
struct Group {
    std::string Name;
    std::string Entry;         // the group's name in the shared cache
    std::vector<Place> Places; // none if the cache has the files
    FileSet Files;             // pages, bundles and "index", which lists the pages and their pictures
};

std::string Key(const std::vector<const Picture*>& pictures) {
    uint64_t key = Fingerprint(std::to_string(packingVersion));
    for (const Picture* p : pictures) {
        key = Fingerprint(p->Name + Hex(FingerprintOf(*p)), key);
        for (double slice : p->Slices) key = Fingerprint(std::to_string(slice), key);
        if (!Bundles::NameFor(*p).empty()) key = Fingerprint("bundled", key);
    }
    return Hex(key);
}

// Panels keep their exact colours, because they meet plain ones. So do pages that a JPEG would hardly make smaller,
// because it takes longer to unpack.
std::string Packed(const Raster& page, bool hasPanels) {
    std::string exact = engine::PackPixels(page.Bytes, size_t(page.W) * 4);
    if (hasPanels) return exact;
    std::string painting = engine::PackPainting(page.Bytes, size_t(page.W) * 4);
    return painting.size() * 4 < exact.size() * 3 ? painting : exact;
}

// A page is named after its own pictures: players only download the pages whose pictures have changed. The game knows
// by the number at the end where the pages of the next group begin.
void AddPage(Group& group, int number, PageSize size) {
    Raster page(size.W, size.H);
    bool hasPanels = false;
    std::vector<const Picture*> pictures;
    for (const Place& place : group.Places) {
        if (place.Page != number) continue;
        Paste(page, place);
        hasPanels |= std::ranges::any_of(place.What->Slices, [](double slice) { return slice > 0; });
        pictures.push_back(place.What);
    }
    std::string name = group.Name + "-" + Key(pictures) + "-" + std::to_string(number);
    group.Files[name + ".full"] = Packed(page, hasPanels);
    group.Files[name + ".half"] = Packed(Halved(page), hasPanels);
    group.Files["index"] += "page " + name + " " + std::to_string(page.W) + " " + std::to_string(page.H) + "\n";
}

void MakeFiles(Group& group) {
    size_t wanted = group.Places.size();
    std::erase_if(group.Places, [](const Place& p) { return p.Drawn.Pixels.W == 0; });
    std::vector<PageSize> sizes = PackAll(group.Places);
    for (size_t i = 0; i < sizes.size(); i++) AddPage(group, int(i), sizes[i]);
    std::ranges::sort(group.Places, {}, [](const Place& p) { return p.What->Name; });
    Bundles bundles;
    for (const Place& place : group.Places) {
        bundles.Add(*place.What, place.Drawn);
        group.Files["index"] += Line(place);
    }
    group.Files.merge(bundles.Zipped());
    // A group with faults is not shared, so that the next build names them again.
    if (wanted == group.Places.size()) Share(group.Entry, group.Files);
}

void TakeFiles(Group& group) {
    if (!group.Files.empty()) return;
    Lock lock(SharedCache() / "lock", Fingerprint(group.Entry)); // another clone may be packing it right now
    if (auto files = FindShared(group.Entry)) group.Files = std::move(*files);
    else MakeFiles(group);
}

// Large pictures have pages of their own, so that the game loads nothing else with them.
std::string GroupOf(const Picture& picture) {
    bool isLarge = std::max(picture.W, picture.H) * picture.Scale * picture.Density > pageSize;
    return isLarge ? picture.Group + "-" + picture.Name : picture.Group;
}

std::vector<Group> Sorted(const std::vector<Picture>& pictures) {
    std::map<std::string, std::vector<const Picture*>> members;
    std::map<std::string, const Picture*> names;
    for (const Picture& picture : pictures) {
        auto [other, isNew] = names.try_emplace(picture.Name, &picture);
        if (isNew) members[GroupOf(picture)].push_back(&picture);
        else
            Report(picture.File, picture.Line,
                   "there is another picture '" + picture.Name + "' in " + other->second->File.string() + ":" +
                       std::to_string(other->second->Line),
                   "rename one of them");
    }
    std::vector<Group> groups;
    for (auto& [name, group] : members) {
        Group& next = groups.emplace_back(name, "pages/" + name + "-" + Key(group));
        if (auto files = FindShared(next.Entry)) next.Files = std::move(*files);
        else
            for (const Picture* picture : group) next.Places.push_back({picture, {}});
    }
    return groups;
}

} // namespace

void BuildAtlases(const std::vector<Picture>& pictures, const fs::path& labels, FileSet& made) {
    std::vector<Group> groups = Sorted(pictures);
    std::vector<Place*> jobs;
    for (Group& group : groups)
        for (Place& place : group.Places) jobs.push_back(&place);
    std::ranges::sort(jobs, std::greater(), [](Place* p) { // the longest work first
        return p->What->W * p->What->H * p->What->Scale * p->What->Scale + double(p->What->Body.size()) * 100;
    });
    std::atomic<size_t> drawn = 0;
    bool isWatched = isatty(STDOUT_FILENO); // the first build takes minutes
    Parallel(jobs.size(), [&](size_t i) {
        jobs[i]->Drawn = Draw(*jobs[i]->What);
        size_t count = ++drawn, all = jobs.size();
        if (isWatched && (count % 25 == 0 || count == all))
            std::cout << "\r" + std::to_string(count) + " of " + std::to_string(all) + " pictures drawn" +
                             (count == all ? "\n" : "")
                      << std::flush;
    });
    Parallel(groups.size(), [&](size_t i) { TakeFiles(groups[i]); });
    std::string index;
    FileSet pages;
    for (Group& group : groups) {
        index += group.Files["index"];
        for (auto& [name, bytes] : group.Files)
            if (name.ends_with(".zip")) made["bundles/" + name] = std::move(bytes);
            else if (name != "index") pages[name] = std::move(bytes);
    }
    made["pictures/index.txt"] = WithFiles(index, pages, labels);
    for (auto& [name, bytes] : pages) made["pictures/" + name] = std::move(bytes);
    ForgetUnused();
}
