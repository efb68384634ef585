#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// Raise this if older games can't read the pages any more. They then keep the pages that they have.
inline constexpr int PagesVersion = 2;

// Packs pixels for the disk. Each row is stored as its difference from the row above, which packs to a tenth of the
// size.
std::string PackPixels(std::string_view pixels, size_t rowBytes);
// For painted and shaded pictures. The alpha stays exact, and the colours look as in a good JPEG. Takes half the room
// or less.
std::string PackPainting(std::string_view pixels, size_t rowBytes);
// Fills `pixels`, which must have the right size already. Returns false if the file is damaged or has another size.
bool UnpackPixels(std::string_view packed, size_t rowBytes, std::span<uint8_t> pixels);

} // namespace engine
