#include "engine/draw/PackedPixels.h"
#include <memory>
#include <zstd.h>

namespace engine {

static constexpr int packingLevel = 9; // above it takes ten times as long for a fiftieth

std::string PackPixels(std::string_view pixels, size_t rowBytes) {
    std::string changes(pixels), packed(ZSTD_compressBound(pixels.size()), '\0');
    for (size_t i = rowBytes; i < pixels.size(); i++) changes[i] = char(pixels[i] - pixels[i - rowBytes]);
    std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), &ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, packingLevel);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    packed.resize(ZSTD_compress2(packer.get(), packed.data(), packed.size(), changes.data(), changes.size()));
    return packed;
}

bool UnpackPixels(std::string_view packed, size_t rowBytes, std::span<uint8_t> pixels) {
    size_t size = ZSTD_decompress(pixels.data(), pixels.size(), packed.data(), packed.size());
    if (ZSTD_isError(size) || size != pixels.size()) return false;
    for (size_t row = rowBytes; row < pixels.size(); row += rowBytes) {
        const uint8_t* above = &pixels[row - rowBytes];
        uint8_t* here = &pixels[row];
        for (size_t i = 0; i < rowBytes; i++) here[i] = uint8_t(here[i] + above[i]);
    }
    return true;
}

} // namespace engine
