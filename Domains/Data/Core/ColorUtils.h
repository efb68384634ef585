#pragma once

class ColorUtils {
public:
    static constexpr Color ClearWhite{255, 255, 255, 0};

    // Reads "#f80", "#f80c" or "#ff8800". Returns nothing for other texts, even for 8 digits.
    static std::optional<Color> ParseColor(std::string_view hex) {
        auto digits = hex.substr(std::min(hex.find_first_not_of('#'), hex.size()));
        Color color;
        if (digits.size() == hex.size() || digits.size() == 8 || !engine::ParseColor(digits, color)) return {};
        return color;
    }
};
