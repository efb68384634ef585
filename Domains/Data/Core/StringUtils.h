#pragma once

class StringUtils {
public:
    static std::string ToLower(std::string_view input); // only changes Latin letters
    static std::string ToUpper(std::string_view input);
    // "HandlePurchaseFailed" becomes "Handle Purchase Failed".
    static std::string BreakCamelCase(std::string_view input);
    // Breaks a text into lines and avoids a last line with a single word. Words that are longer than a line stay whole.
    static std::string OptimizeTextWrapping(std::string_view originalText, int maxCharsPerLine);
};
