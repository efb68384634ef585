/*
 * Reads values from text and returns false when the text doesn't fit. Single numbers go through
 * Number, and groups of them go through Numbers into a local array. The caller's vector or
 * rectangle is assigned only after the whole array has been read, so a bad text leaves it as it
 * was.
 */
#include "engine/scene/FromText.h"
#include <charconv>

namespace engine {

template <class T> static bool Number(std::string_view text, T& value) {
    T read{};
    auto result = std::from_chars(text.data(), text.data() + text.size(), read);
    // The whole text must be one number, so "12px", " 12" and "1.5" for an int fail, as do
    // overflow, inf and nan.
    if (result.ec != std::errc() || result.ptr != text.data() + text.size() || !std::isfinite(read)) return false;
    value = read;
    return true;
}

static bool Numbers(std::string_view text, std::span<float> values) {
    // The values before a bad one are already written when this returns false. For "10 20", the
    // first pass reads "10" and leaves " 20", whose space the next pass skips.
    for (float& value : values) {
        while (text.starts_with(' ')) text.remove_prefix(1);
        auto end = std::min(text.find(' '), text.size());
        if (!Number(text.substr(0, end), value)) return false;
        text.remove_prefix(end);
    }
    return text.find_first_not_of(' ') == text.npos;
}

bool FromText(std::string_view text, bool& value) {
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}
bool FromText(std::string_view text, int& value) { return Number(text, value); }
bool FromText(std::string_view text, int64_t& value) { return Number(text, value); }
bool FromText(std::string_view text, float& value) { return Number(text, value); }
bool FromText(std::string_view text, double& value) { return Number(text, value); }
bool FromText(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool FromText(std::string_view text, Vec2& value) {
    float parts[2];
    if (!Numbers(text, parts)) return false;
    value = {parts[0], parts[1]};
    return true;
}
bool FromText(std::string_view text, Rect& value) {
    float parts[4];
    if (!Numbers(text, parts)) return false;
    value = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}
bool FromText(std::string_view text, Color& value) { return text.starts_with('#') && ParseColor(text, value); }

bool FromText(std::string_view text, const EnumTable& names, int32_t& value) {
    auto* member = names.ByName(text);
    if (member) value = member->Value;
    return member;
}

} // namespace engine
