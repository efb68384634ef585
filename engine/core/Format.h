#pragma once
#include <string>

namespace engine {

// Text from a printf form, checked by the compiler. Always with a point in decimals, whatever the system's language.
[[gnu::format(printf, 1, 2)]] std::string Format(const char* form, ...);

} // namespace engine
