#include "engine/draw/PictureFile.h"

#include <png.h>
#include <turbojpeg.h>

namespace engine {

static constexpr int LongestSide = 4096; // every graphics card supports this size

static Pixels Clear(int w, int h) { return {w, h, std::vector<uint8_t>(size_t(w) * size_t(h) * 4)}; }
static bool FitsPage(int64_t w, int64_t h) { return std::min(w, h) > 0 && std::max(w, h) <= LongestSide; }

static void MultiplyByAlpha(std::vector<uint8_t>& data) {
    for (size_t i = 0; i < data.size(); i += 4)
        for (size_t part = i; part < i + 3; part++) data[part] = uint8_t((data[part] * data[i + 3] + 127) / 255);
}

static std::optional<Pixels> ReadPng(std::string_view bytes) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    std::unique_ptr<png_image, decltype(&png_image_free)> freed(&image, png_image_free);
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
    if (!FitsPage(image.width, image.height)) return {};
    image.format = PNG_FORMAT_BGRA;
    Pixels pixels = Clear(int(image.width), int(image.height));
    if (!png_image_finish_read(&image, nullptr, pixels.Data.data(), 0, nullptr)) return {};
    MultiplyByAlpha(pixels.Data);
    return pixels;
}

static std::optional<Pixels> ReadJpeg(std::string_view bytes) {
    std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
    auto* data = reinterpret_cast<const uint8_t*>(bytes.data());
    int w = 0, h = 0, sampling = 0, colours = 0;
    if (tjDecompressHeader3(reader.get(), data, bytes.size(), &w, &h, &sampling, &colours) != 0) return {};
    if (!FitsPage(w, h)) return {};
    Pixels pixels = Clear(w, h);
    if (tjDecompress2(reader.get(), data, bytes.size(), pixels.Data.data(), w, 0, h, TJPF_BGRA, TJFLAG_STOPONWARNING) !=
        0)
        return {};
    return pixels;
}

std::optional<Pixels> ReadPicture(std::string_view bytes) {
    return bytes.starts_with("\x89PNG") ? ReadPng(bytes) : ReadJpeg(bytes);
}

} // namespace engine
