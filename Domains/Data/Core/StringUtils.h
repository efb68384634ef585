#pragma once

class StringUtils {
public:
    static std::string ToLower(std::string_view input); // Latin letters only
    static std::string ToUpper(std::string_view input);
    static std::string BreakCamelCase(std::string_view input); // "HandlePurchaseFailed" as "Handle Purchase Failed"
    // Lines of at most so many characters, without a lonely word in the last one. A longer word is never broken.
    static std::string OptimizeTextWrapping(std::string_view originalText, int maxCharsPerLine);
};
