/*
 * Changes case, splits camel-case names and breaks text into lines without leaving one word alone
 * at the end where it can. Case and camel case are handled byte by byte, while line lengths count
 * UTF-8 characters.
 */
#include "Domains/Data/Core/StringUtils.h"

static bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
static bool IsLower(char c) { return c >= 'a' && c <= 'z'; }

std::string StringUtils::ToLower(std::string_view input) {
    std::string text(input);
    // The parameter is unsigned because std::tolower is undefined for negative values, which bytes
    // above 127 can be as plain char.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return text;
}

std::string StringUtils::ToUpper(std::string_view input) {
    std::string text(input);
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(std::toupper(c)); });
    return text;
}

std::string StringUtils::BreakCamelCase(std::string_view input) {
    if (std::ranges::none_of(input, IsLower)) return std::string(input);
    std::string text;
    for (size_t i = 0; i < input.size(); ++i) {
        char before = i ? input[i - 1] : ' ', after = i + 1 < input.size() ? input[i + 1] : ' ';
        // A capital gets a space if it follows a small letter or begins a word after other
        // capitals: "myItem" becomes "my Item" and "HTTPServer" becomes "HTTP Server".
        if (IsUpper(input[i]) && before != ' ' && (IsLower(before) || IsLower(after))) text += ' ';
        text += input[i];
    }
    return text;
}

static int Characters(std::string_view text) { // counts letters, not bytes
    // Bytes of the form 10xxxxxx continue a UTF-8 character and aren't counted.
    return int(std::ranges::count_if(text, [](char c) { return (c & 0xc0) != 0x80; }));
}

static std::vector<std::string_view> Words(std::string_view text) {
    std::vector<std::string_view> words;
    for (size_t start = 0; (start = text.find_first_not_of(' ', start)) != text.npos;) {
        size_t end = std::min(text.find(' ', start), text.size());
        words.push_back(text.substr(start, end - start));
        start = end;
    }
    return words;
}

std::string StringUtils::OptimizeTextWrapping(std::string_view originalText, int maxCharsPerLine) {
    auto words = Words(originalText);
    if (maxCharsPerLine < 1 || words.size() < 2) return std::string(originalText);
    std::vector<size_t> starts; // the first word of each line
    int length = 0;
    for (size_t i = 0; i < words.size(); ++i) {
        // The 1 is the space before the word. With a limit of 10, "aaa bbb ccc" gives 3, 7 and
        // then 11, so "ccc" starts a second line.
        length += 1 + Characters(words[i]);
        if (!starts.empty() && length <= maxCharsPerLine) continue;
        starts.push_back(i);
        length = Characters(words[i]);
    }
    bool isLastLonely = starts.size() > 1 && starts.back() == words.size() - 1;
    // The lonely last word gets company from the line before, if that line has a word to spare:
    // the example ends as "aaa" and "bbb ccc".
    if (isLastLonely && starts.back() - starts[starts.size() - 2] > 1) --starts.back();

    std::string text;
    for (size_t i = 0; i < words.size(); ++i) {
        if (i) text += std::ranges::binary_search(starts, i) ? '\n' : ' ';
        text += words[i];
    }
    return text;
}
