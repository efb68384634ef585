#include "engine/core/Format.h"
#include <cstdarg>
#include <cstdio>

namespace engine {

std::string Format(const char* form, ...) {
    va_list values, again;
    va_start(values, form);
    va_copy(again, values);
    std::string text(size_t(std::vsnprintf(nullptr, 0, form, values)), '\0');
    std::vsnprintf(text.data(), text.size() + 1, form, again);
    va_end(again);
    va_end(values);
    return text;
}

} // namespace engine
