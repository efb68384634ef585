#include "engine/draw/PackedPixels.h"
#include <algorithm>
#include <array>
#include <memory>
#include <turbojpeg.h>
#include <vector>
#include <zstd.h>

namespace engine {

static constexpr int packingLevel = 9; // higher levels take ten times as long to save a fiftieth
static constexpr int jpegQuality = 90; // even enlarged six times, the picture looks the same

static std::string Changes(std::string_view bytes, size_t rowBytes) {
    std::string changes(bytes);
    for (size_t i = rowBytes; i < bytes.size(); i++) changes[i] = char(bytes[i] - bytes[i - rowBytes]);
    return changes;
}

static void UndoChanges(std::span<uint8_t> bytes, size_t rowBytes) {
    for (size_t row = rowBytes; row < bytes.size(); row += rowBytes) {
        const uint8_t* above = &bytes[row - rowBytes];
        uint8_t* here = &bytes[row];
        for (size_t i = 0; i < rowBytes; i++) here[i] = uint8_t(here[i] + above[i]);
    }
}

static std::string Pack(std::string_view bytes) {
    std::string packed(ZSTD_compressBound(bytes.size()), '\0');
    std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), &ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, packingLevel);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    packed.resize(ZSTD_compress2(packer.get(), packed.data(), packed.size(), bytes.data(), bytes.size()));
    return packed;
}

static bool Unpack(std::string_view packed, std::span<uint8_t> bytes) {
    return ZSTD_decompress(bytes.data(), bytes.size(), packed.data(), packed.size()) == bytes.size();
}

std::string PackPixels(std::string_view pixels, size_t rowBytes) { return Pack(Changes(pixels, rowBytes)); }

// The colours without their alpha. Invisible pixels get the mean colour of the visible pixels in their block, so that
// the JPEG has no edge there.
static std::string Colours(std::string_view pixels, size_t rowBytes) {
    constexpr size_t Block = 8; // pixels that a JPEG packs together
    constexpr int Faint = 16;
    std::string colours(pixels.size(), '\0');
    std::array<int, 3> mean{};
    auto part = [&](size_t i) { return int(uint8_t(pixels[i])); };
    for (size_t top = 0; top < pixels.size(); top += Block * rowBytes)
        for (size_t left = 0; left < rowBytes; left += Block * 4) {
            auto each = [&](auto&& pixel) {
                for (size_t row = top; row < std::min(top + Block * rowBytes, pixels.size()); row += rowBytes)
                    for (size_t i = left; i < std::min(left + Block * 4, rowBytes); i += 4) pixel(row + i);
            };
            std::array<int, 4> sum{};
            each([&](size_t i) {
                for (size_t k = 0; k < 4; k++) sum[k] += part(i + k);
            });
            for (size_t k = 0; k < 3 && sum[3]; k++) mean[k] = std::min(255, sum[k] * 255 / sum[3]);
            each([&](size_t i) {
                int alpha = part(i + 3);
                for (size_t k = 0; k < 3; k++)
                    colours[i + k] = char(alpha < Faint ? mean[k] : std::min(255, part(i + k) * 255 / alpha));
            });
        }
    return colours;
}

// First the alpha of all pixels, then the JPEG.
std::string PackPainting(std::string_view pixels, size_t rowBytes) {
    std::string alpha, colours = Colours(pixels, rowBytes);
    for (size_t i = 3; i < pixels.size(); i += 4) alpha += pixels[i];
    std::unique_ptr<void, decltype(&tjDestroy)> packer(tjInitCompress(), tjDestroy);
    unsigned char* jpeg = nullptr;
    unsigned long size = 0;
    tjCompress2(packer.get(), reinterpret_cast<uint8_t*>(colours.data()), int(rowBytes / 4), 0,
                int(pixels.size() / rowBytes), TJPF_BGRX, &jpeg, &size, TJSAMP_444, jpegQuality, 0);
    std::unique_ptr<unsigned char, decltype(&tjFree)> freed(jpeg, tjFree);
    return Pack(Changes(alpha, rowBytes / 4) + std::string(reinterpret_cast<char*>(jpeg), size));
}

static bool UnpackPainting(std::string_view packed, size_t size, size_t rowBytes, std::span<uint8_t> pixels) {
    size_t count = pixels.size() / 4;
    if (size <= count || size > pixels.size()) return false;
    std::vector<uint8_t> bytes(size);
    if (!Unpack(packed, bytes)) return false;
    UndoChanges(std::span(bytes).first(count), rowBytes / 4);
    std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), tjDestroy);
    if (tjDecompress2(reader.get(), &bytes[count], size - count, pixels.data(), int(rowBytes / 4), 0,
                      int(pixels.size() / rowBytes), TJPF_BGRA, 0) != 0)
        return false;
    for (size_t i = 0; i < count; i++) {
        uint32_t alpha = bytes[i];
        uint8_t* pixel = &pixels[i * 4];
        for (int k = 0; k < 3; k++) pixel[k] = uint8_t((pixel[k] * alpha * 257 + 32768) >> 16); // divided by 255
        pixel[3] = uint8_t(alpha);
    }
    return true;
}

bool UnpackPixels(std::string_view packed, size_t rowBytes, std::span<uint8_t> pixels) {
    size_t size = ZSTD_getFrameContentSize(packed.data(), packed.size());
    if (size != pixels.size()) return UnpackPainting(packed, size, rowBytes, pixels);
    if (!Unpack(packed, pixels)) return false;
    UndoChanges(pixels, rowBytes);
    return true;
}

} // namespace engine
