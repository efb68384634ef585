#pragma once
#include <string_view>

namespace engine {

// Some editors and spreadsheet programs begin each text file with three invisible bytes, which say that it is UTF-8.
inline std::string_view WithoutByteMark(std::string_view text) {
    return text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0);
}

} // namespace engine
