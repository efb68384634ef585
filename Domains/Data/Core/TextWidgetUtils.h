#pragma once
#include "Domains/Data/Core/StringUtils.h"

class TextWidgetUtils {
public:
    // A rough guess, at least 1.
    static int32_t EstimateMaxCharsPerLine(float width, float fontSize) {
        double letters = double(width) / (double(fontSize) * 0.6);
        return letters >= 1 && std::isfinite(letters) ? int32_t(letters) : 1;
    }
    static std::string OptimizeTextWrapping(float width, float fontSize, std::string_view text) {
        return StringUtils::OptimizeTextWrapping(text, EstimateMaxCharsPerLine(width, fontSize));
    }
};
