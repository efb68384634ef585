/*
 * Splits a file into rows of fields in one pass; quotes protect commas and line breaks.
 */
#include "tools/content/Csv.h"

std::vector<Row> ReadCsv(const fs::path& file) {
    std::string text = ReadFile(file);
    std::vector<Row> rows(1, Row(1));
    bool quoted = false;
    for (size_t i = 0; i < text.size(); i++) {
        char c = text[i];
        // Inside quotes, "" stands for one quote.
        if (quoted && c == '"' && i + 1 < text.size() && text[i + 1] == '"') rows.back().back() += text[++i];
        else if (c == '"') quoted = !quoted;
        else if (!quoted && c == ',') rows.back().emplace_back();
        else if (!quoted && c == '\n') rows.emplace_back(1);
        else if (quoted || c != '\r') rows.back().back() += c;
    }
    // The line break at the end of the file has opened a row that holds nothing.
    if (rows.back() == Row(1)) rows.pop_back();
    return rows;
}
