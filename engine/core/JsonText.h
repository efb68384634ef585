#pragma once
#include "engine/core/Json.h"

namespace engine {

std::string ToText(Json value); // as a file would have it, but a text without its quotes

} // namespace engine
