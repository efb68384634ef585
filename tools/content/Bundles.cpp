#include "tools/content/Bundles.h"
#include <cairo.h>
#include <cmath>
#include <stdexcept>
#include <zip.h>

static std::string Png(const Raster& picture) {
    std::string png;
    auto write = [](void* text, const unsigned char* bytes, unsigned count) {
        static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(bytes), count);
        return CAIRO_STATUS_SUCCESS;
    };
    auto* pixels = reinterpret_cast<unsigned char*>(const_cast<char*>(picture.Bytes.data()));
    auto* surface =
        cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, picture.W, picture.H, picture.W * 4);
    cairo_surface_write_to_png_stream(surface, write, &png);
    cairo_surface_destroy(surface);
    return png;
}

// In files of its own a picture has no room beyond its layout rectangle.
static Raster Rectangle(const Picture& picture, const DrawnPicture& drawn) {
    double scale = picture.Scale * picture.Density;
    Raster whole(int(std::lround(picture.W * scale)), int(std::lround(picture.H * scale)));
    for (int y = std::max(0, -drawn.Top); y < std::min(whole.H, drawn.Pixels.H - drawn.Top); y++)
        for (int x = std::max(0, -drawn.Left); x < std::min(whole.W, drawn.Pixels.W - drawn.Left); x++)
            std::memcpy(whole.At(x, y), drawn.Pixels.At(x + drawn.Left, y + drawn.Top), 4);
    return whole;
}

std::string Bundles::NameFor(const Picture& picture) {
    size_t first = picture.Name.find('/'), last = picture.Name.rfind('/');
    if (first == last) return "";
    return picture.Name.substr(0, first) + "_bundle_" + picture.Name.substr(first + 1, last - first - 1) + ".zip";
}

void Bundles::Add(const Picture& picture, const DrawnPicture& drawn) {
    if (auto zip = NameFor(picture); !zip.empty())
        _files[zip][picture.Name.substr(picture.Name.rfind('/') + 1) + ".png"] = Png(Rectangle(picture, drawn));
}

void Bundles::Write(const fs::path& folder) const {
    for (auto& [name, files] : _files) {
        fs::create_directories(folder);
        auto* zip = zip_open((folder / name).c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        if (!zip) throw std::runtime_error("cannot write " + (folder / name).string());
        for (auto& [file, bytes] : files)
            zip_file_add(zip, file.c_str(), zip_source_buffer(zip, bytes.data(), bytes.size(), 0), 0);
        if (zip_close(zip) != 0) throw std::runtime_error("cannot write " + (folder / name).string());
    }
}
