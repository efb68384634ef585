/*
 * Small helpers that tidy and save text and write numbers for display.
 */
#include "Domains/Data/Core/CommonUtils.h"
#include "engine/core/Files.h"

// A run of blanks becomes one replacement: two spaces between a and b with "_" give "a_b".
std::string CommonUtils::ReplaceWhitespace(std::string_view input, std::string_view replacement) {
    std::string text;
    bool inside = false;
    for (char c : input) {
        bool blank = std::isspace(static_cast<unsigned char>(c));
        if (!blank) text += c;
        else if (!inside) text += replacement;
        inside = blank;
    }
    return text;
}

void CommonUtils::SavePlainText(const std::string& location, std::string_view text) {
    WriteFile(DataFolder() / location, text);
}

// Rounds halves to the even neighbour, for numbers that aren't negative: 5 by 2 gives 2, 7 by 2
// gives 4.
static int64_t DivideToEven(int64_t number, int64_t by) {
    int64_t whole = number / by, twice = number % by * 2;
    return whole + (twice > by || (twice == by && whole % 2));
}

std::string CommonUtils::FormatValues(int64_t number, int32_t maxDigits) {
    static constexpr const char* suffixes[] = {"", "K", "M", "B"};
    int64_t size = std::abs(number), unit = 1;
    size_t suffix = 0;
    for (;; unit *= 1000, ++suffix) {
        int digits = int(std::to_string(size / unit).size());
        int64_t parts = std::array{1, 10, 100}[size_t(std::clamp(maxDigits - digits, 0, 2))];
        int64_t rounded = DivideToEven(size * parts, unit);
        // Tests the rounded value, so 999999 with 3 digits becomes "1M", not "1000K". 1234 becomes
        // "1.23K".
        if (rounded >= 1000 * parts && suffix + 1 < std::size(suffixes)) continue;
        auto text = ToJson(double(rounded) / double(parts)); // writes no unnecessary zeros
        return (number < 0 ? "-" : "") + text + suffixes[suffix];
    }
}

std::string CommonUtils::FormatThousands(int64_t number) {
    auto text = std::to_string(number);
    // With a minus sign the loop stops at 1, so -123456 becomes "-123,456" without a comma after
    // the sign.
    for (int64_t at = int64_t(text.size()) - 3; at > (number < 0); at -= 3) text.insert(size_t(at), 1, ',');
    return text;
}
