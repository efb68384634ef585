#pragma once
#include "engine/draw/Page.h"

namespace engine {

// A PNG or JPEG, by what it holds and not by its name. Nothing when it is neither, damaged, or larger than a page.
std::optional<Pixels> ReadPicture(std::string_view bytes);

} // namespace engine
