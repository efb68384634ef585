#include "engine/core/Csv.h"

namespace engine {

static std::string Field(std::string_view text) {
    auto start = text.find_first_not_of(" \t\r"), end = text.find_last_not_of(" \t\r");
    if (start == text.npos) return {};
    text = text.substr(start, end - start + 1);
    if (text.find('"') == text.npos) return std::string(text);
    std::string plain;
    for (size_t i = 0, quotes = 0; i < text.size(); ++i) {
        bool second = text[i] == '"' && quotes % 2 && i + 1 < text.size() && text[i + 1] == '"';
        if (text[i] != '"') plain += text[i];
        else if (second) plain += text[++i];
        else ++quotes;
    }
    return plain;
}

std::vector<std::string> ParseCsvLine(std::string_view line) {
    std::vector<std::string> fields;
    bool quoted = false;
    size_t start = 0;
    for (size_t i = 0; i <= line.size(); ++i) {
        if (i < line.size() && line[i] == '"') quoted = !quoted;
        if (i < line.size() && (quoted || line[i] != ',')) continue;
        fields.push_back(Field(line.substr(start, i - start)));
        start = i + 1;
    }
    return fields;
}

} // namespace engine
