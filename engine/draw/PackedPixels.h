#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// To be raised when a game from before can't read the pages any more: it then keeps those it has.
inline constexpr int PagesVersion = 2;

// Pixels as they lie on the disk: each row holds what differs from the one above, which packs to a tenth.
std::string PackPixels(std::string_view pixels, size_t rowBytes);
// For what is painted and shaded: what can be seen through stays exact, colours come back as a good JPEG keeps them.
// Takes half the room or less.
std::string PackPainting(std::string_view pixels, size_t rowBytes);
// Fills `pixels`, which has the size they must have. False when the file is damaged or holds another size.
bool UnpackPixels(std::string_view packed, size_t rowBytes, std::span<uint8_t> pixels);

} // namespace engine
