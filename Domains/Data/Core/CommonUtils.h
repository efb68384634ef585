#pragma once

class CommonUtils {
public:
    // Replaces each run of blanks, tabs and line ends with one copy of the replacement.
    static std::string ReplaceWhitespace(std::string_view input, std::string_view replacement);
    // Writes or replaces a file in the player's data folder.
    static void SavePlainText(const std::string& location, std::string_view text);
    // Values outside of the first range lead outside of the second one.
    static float Remap(float value, float from1, float to1, float from2, float to2) {
        return from2 + (value - from1) / (to1 - from1) * (to2 - from2);
    }
    // An amount for a small place: 12345 with at most 4 digits is "12.34K". Exact halves go to the even digit.
    static std::string FormatValues(int64_t number, int32_t maxDigits);
    static std::string FormatThousands(int64_t number); // 19200 is "19,200"
};
