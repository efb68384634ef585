// Checks the sheets, the values and the templates: sheet-check SOURCE CHECKED. Prints the mistakes each time until they
// are corrected. If there are none, the file CHECKED says what was checked, and the next call has nothing to do.
#include "engine/core/Checksum.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "tools/sheets/SheetCheck.h"

namespace fs = std::filesystem;

static std::string State(const fs::path& content, const fs::path& built) { // a checksum of all that the check reads
    std::set<fs::path> files{built / "pictures/index.txt"};
    for (const char* folder : {"sheets", "values", "texts", "templates", "scenes"})
        for (auto& file : fs::recursive_directory_iterator(content / folder))
            if (file.is_regular_file()) files.insert(file);
    auto state = std::to_string(fs::last_write_time("/proc/self/exe").time_since_epoch().count());
    for (auto& file : files) state += file.string() + Checksum(ReadFile(file).value_or(""));
    return Checksum(state);
}

int main(int, char** arguments) {
    fs::path source = arguments[1], checked = arguments[2], content = source / "content",
             built = source / "build/content";
    auto state = State(content, built);
    if (ReadFile(checked) == state) return 0;
    ContentFolders::Set({content, built});
    auto faults = CheckSheets();
    std::ranges::move(CheckTemplates(), std::back_inserter(faults));
    for (auto& fault : faults) std::printf("content: error: %s\n", fault.c_str());
    if (faults.empty()) WriteFile(checked, state);
}
