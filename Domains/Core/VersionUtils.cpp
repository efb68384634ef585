/*
 * Checks, compares and tidies version texts, all through one parser that gives an empty list for
 * invalid input.
 */
#include "Domains/Data/Core/VersionUtils.h"

// Returns the numbers of a valid version, otherwise nothing. 2.6.0 is lower than 2.6.0.0.
static std::vector<int32_t> Numbers(std::string_view version) {
    std::vector<int32_t> numbers;
    // The <= matters: after a trailing dot, start equals the size, and the empty last part is
    // still examined instead of being overlooked.
    for (size_t start = 0; start <= version.size();) {
        auto end = std::min(version.find('.', start), version.size());
        auto part = version.substr(start, end - start);
        while (part.starts_with(' ')) part.remove_prefix(1);
        while (part.ends_with(' ')) part.remove_suffix(1);
        int32_t number;
        if (!IntegerFromText(part, number) || number < 0) return {};
        numbers.push_back(number);
        start = end + 1;
    }
    if (numbers.size() != 3 && numbers.size() != 4) return {};
    return numbers;
}

bool VersionUtils::IsValidVersionString(std::string_view version) { return !Numbers(version).empty(); }

bool VersionUtils::IsVersionGreater(std::string_view version1, std::string_view version2) {
    auto first = Numbers(version1), second = Numbers(version2);
    // Vectors compare number by number, so 2.10.0 is greater than 2.9.0. An invalid version on
    // either side gives false, so false doesn't mean "lower or equal".
    return !first.empty() && !second.empty() && first > second;
}

// Removes spaces around the numbers: "2 . 6.0" becomes "2.6.0". An invalid version gives an empty
// text.
std::string VersionUtils::Normalised(std::string_view version) {
    std::string text;
    for (auto number : Numbers(version)) text += (text.empty() ? "" : ".") + std::to_string(number);
    return text;
}
