/*
 * Collects drawn pictures as PNGs and packs them into zips. Add cuts a picture to its rectangle
 * and files it under the zip that NameFor derives from its name; Zipped turns all that has been
 * added so far into archives and keeps the collection.
 */
#include "tools/content/Bundles.h"
#include <cmath>
#include <stdexcept>
#include <zip.h>

// Bundled pictures are cut at their layout rectangle.
static Raster Rectangle(const Picture& picture, const DrawnPicture& drawn) {
    // Pixel (Left, Top) of the drawing is the rectangle's corner. With Left 10, a rectangle 100
    // wide takes columns 10 to 109; with Left -5 the copy starts at x = 5, as the drawing has
    // nothing before that.
    double scale = picture.Scale * picture.Density;
    Raster whole(int(std::lround(picture.W * scale)), int(std::lround(picture.H * scale)));
    for (int y = std::max(0, -drawn.Top); y < std::min(whole.H, drawn.Pixels.H - drawn.Top); y++)
        for (int x = std::max(0, -drawn.Left); x < std::min(whole.W, drawn.Pixels.W - drawn.Left); x++)
            std::memcpy(whole.At(x, y), drawn.Pixels.At(x + drawn.Left, y + drawn.Top), 4);
    return whole;
}

// With fewer than two slashes `first` equals `last`, also when both are npos.
std::string Bundles::NameFor(const Picture& picture) {
    size_t first = picture.Name.find('/'), last = picture.Name.rfind('/');
    if (first == last) return "";
    return picture.Name.substr(0, first) + "_bundle_" + picture.Name.substr(first + 1, last - first - 1) + ".zip";
}

void Bundles::Add(const Picture& picture, const DrawnPicture& drawn) {
    if (auto zip = NameFor(picture); !zip.empty())
        _files[zip][picture.Name.substr(picture.Name.rfind('/') + 1) + ".png"] = Png(Rectangle(picture, drawn));
}

// Equal pictures give equal bytes, so that devices only download a bundle again when one of its pictures has changed.
static std::string Zip(const FileSet& files) {
    constexpr time_t anyDay = 1'000'000'000;
    auto* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    // zip_close drops the archive's hold on the source. This second hold keeps the finished bytes
    // readable until zip_source_free.
    zip_source_keep(target);
    auto* zip = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
    for (auto& [name, bytes] : files) {
        // libzip doesn't copy the buffer and reads it as late as zip_close, so `files` has to
        // outlive that call.
        auto place = zip_file_add(zip, name.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
        // Otherwise the entry would carry the time of the build and the bytes would differ each
        // time.
        zip_file_set_mtime(zip, zip_uint64_t(place), anyDay, 0);
    }
    if (zip_close(zip) != 0) throw std::runtime_error(std::string("no bundle: ") + zip_strerror(zip));
    zip_source_open(target);
    zip_source_seek(target, 0, SEEK_END);
    std::string bytes(size_t(zip_source_tell(target)), '\0');
    zip_source_seek(target, 0, SEEK_SET);
    zip_source_read(target, bytes.data(), bytes.size());
    zip_source_free(target);
    return bytes;
}

FileSet Bundles::Zipped() const {
    FileSet zips;
    for (auto& [name, files] : _files) zips[name] = Zip(files);
    return zips;
}
