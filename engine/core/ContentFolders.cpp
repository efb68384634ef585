#include "engine/core/ContentFolders.h"
#include <stdexcept>

namespace engine {

static std::vector<std::filesystem::path> folders{"build/content", "content"};

std::vector<std::filesystem::path> ContentFolders::Set(std::vector<std::filesystem::path> list) {
    ++_timesSet;
    return std::exchange(folders, std::move(list));
}

static std::filesystem::path Search(std::string_view file) {
    std::filesystem::path copy;
    std::error_code ignored;
    for (auto& folder : folders) {
        auto path = folder / file;
        if (!std::filesystem::exists(path, ignored)) continue;
        if (folder.filename() == "last-good") copy = path;
        else return !copy.empty() && last_write_time(copy, ignored) >= last_write_time(path, ignored) ? copy : path;
    }
    return copy;
}

bool ContentFolders::Has(std::string_view file) { return !Search(file).empty(); }

std::set<std::string> ContentFolders::Names(std::string_view folder) {
    std::set<std::string> names;
    std::error_code ignored;
    for (auto& content : folders)
        for (auto& file : std::filesystem::directory_iterator(content / folder, ignored))
            names.insert(file.path().stem());
    return names;
}

std::filesystem::path ContentFolders::Find(std::string_view file) {
    auto path = Search(file);
    if (!path.empty()) return path;
    std::string where;
    for (auto& folder : folders) where += " " + folder.string();
    throw std::runtime_error("there is no " + std::string(file) + " in" + where);
}

} // namespace engine
