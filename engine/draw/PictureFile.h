#pragma once
#include "engine/draw/Page.h"

namespace engine {

// Reads a PNG or JPEG. The first bytes decide which, not the file's name. Returns nothing if the file is neither,
// damaged, or larger than a page.
std::optional<Pixels> ReadPicture(std::string_view bytes);

} // namespace engine
