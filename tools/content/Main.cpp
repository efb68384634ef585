// Makes what the game loads out of what people write: content SOURCE, where SOURCE holds the folder "content".
// Results go to SOURCE/build/content, for all build types alike.
#include "tools/content/Atlas.h"
#include "tools/content/Fault.h"
#include "tools/content/Fonts.h"
#include "tools/content/Sheet.h"
#include "tools/content/Sources.h"
#include "tools/content/Texts.h"
#include <iostream>
#include <malloc.h>

// Changes whenever a file of the content or of this program does; looking takes about a millisecond.
static std::string State(const fs::path& source) {
    std::string state;
    for (const char* folder : {"content", "tools/content"})
        for (const fs::path& file : FilesBelow(source / folder))
            state += file.string() + " " + std::to_string(fs::file_size(file)) + " " +
                     std::to_string(fs::last_write_time(file).time_since_epoch().count()) + "\n";
    return state;
}

static int Build(const fs::path& source) {
    fs::path build = source / "build", cache = build / "content-cache";
    Lock onlyOneAtATime(build / "content.lock");
    std::string state = State(source);
    if (!fs::exists(build / "content/pictures/index.txt")) // somebody tidied up
        for (const char* stamp : {"state", "fonts/installed"}) fs::remove_all(cache / stamp);
    if (!fs::exists(cache / "state") || ReadFile(cache / "state") != state) {
        fs::path content = source / "content", out = build / "content";
        BuildTexts(content, out);
        bool hasTypefaces = BuildFonts(content, out / "fonts", cache / "fonts");
        BuildAtlases(ReadPictures(content), out / "pictures", content / "labels.txt");
        MakeSheet(
            {source, out / "icon.png", "--size", "232", "--ground", "#FBE3DC", "item_130"}); // a thing of the board
        std::string faults;
        for (const std::string& line : ReportedFaults()) faults += line + "\n";
        WriteFile(cache / "faults", faults);
        if (hasTypefaces) WriteFile(cache / "state", state);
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
    // Each blur takes and returns megabytes. Keeping them instead of giving them back makes drawing five times as fast.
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
