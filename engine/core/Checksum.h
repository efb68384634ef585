#pragma once
#include <string>
#include <string_view>

namespace engine {

// 32 hexadecimal digits that differ for different bytes, to check whether a file is whole and the right one.
std::string Checksum(std::string_view bytes);

} // namespace engine
