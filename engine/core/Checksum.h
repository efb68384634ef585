#pragma once
#include <string>
#include <string_view>

namespace engine {

// 32 letters and digits that no other bytes have: tells whether a file is whole and the right one.
std::string Checksum(std::string_view bytes);

} // namespace engine
