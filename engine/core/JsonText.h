#pragma once
#include "engine/core/Json.h"

namespace engine {

std::string ToText(Json value); // compact JSON, but a text without its quotes

} // namespace engine
