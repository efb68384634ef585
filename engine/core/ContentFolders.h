#pragma once
#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Where pictures, sounds, sheets and templates lie. The first folder that has a file gives it.
class ContentFolders {
public:
    static std::vector<std::filesystem::path> Set(std::vector<std::filesystem::path> folders); // gives those before
    static std::filesystem::path Find(std::string_view file); // throws when no folder has it, and names them
    static bool Has(std::string_view file);
    static std::set<std::string> Names(std::string_view folder); // of all files there, without their endings
    static int TimesSet() { return _timesSet; }                  // for whoever remembers what it has read

private:
    static inline int _timesSet = 0;
};

} // namespace engine
