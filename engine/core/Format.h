#pragma once
#include <string>

namespace engine {

// Like printf, and checked by the compiler. Decimals always have a point, whatever the system's language.
[[gnu::format(printf, 1, 2)]] std::string Format(const char* form, ...);

} // namespace engine
