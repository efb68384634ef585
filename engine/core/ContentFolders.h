#pragma once
#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The folders with pictures, sounds, sheets and templates. A file is taken from the first folder that has it. A copy in
// the folder "last-good" replaces a text that can't be read, until the text is newer.
class ContentFolders {
public:
    static std::vector<std::filesystem::path> Set(std::vector<std::filesystem::path> folders); // returns the old ones
    static std::filesystem::path Find(std::string_view file); // throws if no folder has it
    static bool Has(std::string_view file);
    static std::set<std::string> Names(std::string_view folder); // the names of its files, without their endings
    static int TimesSet() { return _timesSet; }                  // a cache of content is out of date when this changes

private:
    static inline int _timesSet = 0;
};

} // namespace engine
