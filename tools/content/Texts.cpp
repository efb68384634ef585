#include "tools/content/Texts.h"
#include "engine/core/Csv.h"
#include "engine/core/Json.h"
#include "tools/content/Fault.h"
#include "tools/sheets/FileFormat.h"
#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

namespace {

// Each returns false if the game could read nothing of the file.
bool CheckXml(const fs::path& file, const std::string& text) {
    pugi::xml_document tree;
    auto result = tree.load_buffer(text.data(), text.size());
    if (!result)
        Report(file, LineAt(text, size_t(result.offset)), result.description(), "see that every element is closed");
    return bool(result);
}

bool CheckJson(const fs::path& file, const std::string& text) {
    try {
        engine::JsonDocument document(text);
        return true;
    } catch (const std::exception& wrong) {
        Report(file, 0, wrong.what(), "see that brackets, commas and names are right");
        return false;
    }
}

bool CheckSheet(const fs::path& file, const std::string& text) {
    if (!WrongFormat(text).empty()) return false; // the check of the sheets reports it
    std::istringstream lines(text);
    size_t columns = 0;
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        number++;
        if (std::ranges::count(line, '"') % 2)
            Report(file, number, "a quote is open at the end of the line",
                   "close it, write \"\" for a quote itself, or remove the line break from the cell. Each cell must "
                   "stay in one line");
        size_t cells = engine::ParseCsvLine(line).size();
        if (number <= 2) columns = std::max(columns, cells); // notes have a title in line 1, but no column name
        if (number > 2 && cells > columns)
            Report(file, number, std::to_string(cells) + " cells under " + std::to_string(columns) + " column names",
                   "put texts with commas in quotes");
    }
    return true;
}

bool Check(const fs::path& file, const std::string& text) {
    fs::path kind = file.extension();
    if (kind == ".xml") return CheckXml(file, text);
    if (kind == ".json") return CheckJson(file, text);
    return kind != ".csv" || CheckSheet(file, text);
}

} // namespace

void BuildTexts(const fs::path& content, const fs::path& last, FileSet& made) {
    for (const char* folder : {"sheets", "values", "templates", "scenes", "texts"})
        for (const fs::path& file : FilesBelow(content / folder)) {
            std::string name = fs::relative(file, content), text = ReadFile(file);
            bool isReadable = Check(file, text);
            if (isReadable || !fs::exists(last / name)) made[name] = text;
            else made[name] = made["last-good/" + name] = ReadFile(last / name);
        }
}
