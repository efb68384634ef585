// Turns what people write into files for the game: content-build SOURCE, where SOURCE has the folder "content". The
// files go to SOURCE/build/content, for all build types.
#include "tools/content/Atlas.h"
#include "tools/content/Catalogue.h"
#include "tools/content/Fault.h"
#include "tools/content/Fonts.h"
#include "tools/content/Items.h"
#include "tools/content/Sheet.h"
#include "tools/content/Sources.h"
#include "tools/content/Texts.h"
#include <iostream>
#include <malloc.h>
#include <set>

// Changes whenever a file below these folders does. Looking takes some milliseconds.
static std::string State(const std::vector<fs::path>& folders) {
    std::set<std::string> lines;
    std::error_code ignored;
    for (const fs::path& folder : folders)
        for (fs::recursive_directory_iterator at(folder, ignored), end; at != end; ++at) {
            std::string line = at->path();
            if (at->is_regular_file())
                line += " " + std::to_string(at->file_size()) + " " +
                        std::to_string(at->last_write_time().time_since_epoch().count());
            if (at->path().filename() == "sounds") at.disable_recursion_pending(); // built by tools/sound
            lines.insert(line);
        }
    std::string state;
    for (const std::string& line : lines) state += line + "\n";
    return state;
}

// Makes `out` hold these files and no others, except the sounds. Pages that were still listed until now stay for a day:
// a game that is open may load them yet.
static void Publish(const FileSet& made, const fs::path& out) {
    std::string oldIndex = ReadFile(out / "pictures/index.txt");
    for (bool isThere : {false, true}) // new pages before the list that names them
        for (auto& [name, bytes] : made)
            if (fs::exists(out / name) == isThere) WriteIfChanged(out / name, bytes);
    for (const fs::path& copy : FilesBelow(out / "last-good")) Touch(copy); // kept until somebody saves the text again
    for (const fs::path& file : FilesBelow(out)) {
        std::string name = file.lexically_relative(out);
        if (made.contains(name) || name.starts_with("sounds/")) continue;
        if (oldIndex.contains("file " + file.filename().string() + " ")) Touch(file);
        else if (!name.starts_with("pictures/") || IsOlderThan(file, std::chrono::days(1))) fs::remove(file);
    }
}

static int Build(const fs::path& source) {
    fs::path content = source / "content", build = source / "build", cache = build / "content-cache";
    Lock onlyOneAtATime(build / "content.lock");
    std::vector<fs::path> inputs{content};
    for (const char* code : {"tools/content", "tools/sheets", "engine/core", "engine/draw"}) // this program's own code
        inputs.push_back(source / code);
    std::string read = State(inputs);
    auto written = [&] { return State({build / "content", build / "installed"}); };
    if (ReadFile(cache / "state") != read + written()) {
        FileSet made;
        BuildTexts(content, build / "content", made);
        bool hasTypefaces = BuildFonts(content, cache / "fonts", made);
        std::vector<Picture> pictures = ReadPictures(content, made[catalogueSheet]);
        BuildAtlases(pictures, content / "labels.txt", made);
        if (auto icon = DrawSheet(pictures, {{232}, "#FBE3DC", {"item_130"}}); !icon.empty()) made["icon.png"] = icon;
        Publish(made, build / "content");
        LinkInstalled(made["pictures/index.txt"], build);
        std::string faults;
        for (const std::string& line : ReportedFaults()) faults += line + "\n";
        WriteFile(cache / "faults", faults);
        if (hasTypefaces) WriteFile(cache / "state", read + written());
    }
    std::cout << ReadFile(cache / "faults");
    return 0;
}

static int Run(const std::vector<std::string>& words) {
    if (words.size() == 1) return Build(words[0]);
    if (words.size() > 1 && words[0] == "sheet") return MakeSheet({words.begin() + 1, words.end()});
    std::cerr << "content SOURCE\n" << sheetHelp;
    return 1;
}

int main(int count, char** arguments) {
    // Each blur needs megabytes for a moment. Drawing is five times as fast if the program keeps this memory.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, 64 << 20);
    try {
        return Run({arguments + 1, arguments + count});
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
