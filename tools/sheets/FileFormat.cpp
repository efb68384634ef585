#include "tools/sheets/FileFormat.h"
#include <algorithm>
#include <utility>

// The position of the first byte that isn't valid UTF-8, or npos.
static size_t FirstWrongByte(std::string_view text) {
    for (size_t i = 0; i < text.size();) {
        auto first = uint8_t(text[i]);
        size_t more = first < 0x80 ? 0 : first >= 0xC2 && first < 0xE0 ? 1 : first >= 0xE0 && first < 0xF0 ? 2 : 3;
        if (more == 3 && (first < 0xF0 || first > 0xF4)) return i;
        for (size_t last = i + more; i < last; ++i)
            if (i + 1 >= text.size() || (uint8_t(text[i + 1]) & 0xC0) != 0x80) return i;
        ++i;
    }
    return text.npos;
}

std::string WrongFormat(std::string_view text) {
    static constexpr const char* Fix = "save it as \"CSV UTF-8\", with commas between the cells";
    if (text.contains('\0')) return std::string("line 1: the file is saved as UTF-16; ") + Fix;
    auto titles = text.substr(0, text.find('\n'));
    for (auto [separator, name] : {std::pair(';', "semicolons"), std::pair('\t', "tabs")})
        if (std::ranges::count(titles, separator) > std::ranges::count(titles, ','))
            return std::string("line 1: the file has ") + name + " between the cells; " + Fix;
    auto wrong = FirstWrongByte(text);
    if (wrong == text.npos) return {};
    auto line = 1 + std::ranges::count(text.substr(0, wrong), '\n');
    return "line " + std::to_string(line) + ": the file is saved in an older encoding; " + Fix;
}
