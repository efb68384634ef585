#include "tools/content/Fonts.h"
#include "tools/content/Fault.h"
#include <glib.h>

namespace {

// Name is the file name in the result, InPackage the path below the folder of packages, and
// StandIn a file of the system's Quicksand; all without ".ttf".
struct Face {
    const char *Name, *InPackage, *StandIn;
};

constexpr Face faces[] = {
    {"Fredoka-Medium", "fredoka/500Medium/Fredoka_500Medium", "Quicksand-Medium"},
    {"Fredoka-SemiBold", "fredoka/600SemiBold/Fredoka_600SemiBold", "Quicksand-Bold"},
    {"DMSerifDisplay-Regular", "dm-serif-display/400Regular/DMSerifDisplay_400Regular", "Quicksand-Bold"},
    {"Caveat-Bold", "caveat/700Bold/Caveat_700Bold", "Quicksand-Medium"},
};

// The first folder of each InPackage above; a new typeface family needs an entry here for its
// licence.
constexpr const char* families[] = {"fredoka", "dm-serif-display", "caveat"};

// Installs exactly the versions and fingerprints of the lock file, and runs no script of a package. Without a network,
// it fails at once: the next build tries again.
bool Install(const fs::path& folder) {
    const char* words[] = {
        "npm",  "ci", "--ignore-scripts", "--no-audit", "--no-fund", "--fetch-retries=0", "--fetch-timeout=15000",
        nullptr};
    // Stays 1 if npm can't be started at all, as g_spawn_sync then sets no status.
    int status = 1;
    GError* error = nullptr;
    auto quiet = GSpawnFlags(G_SPAWN_SEARCH_PATH | G_SPAWN_STDOUT_TO_DEV_NULL | G_SPAWN_STDERR_TO_DEV_NULL);
    g_spawn_sync(folder.c_str(), const_cast<char**>(words), nullptr, quiet, nullptr, nullptr, nullptr, nullptr, &status,
                 &error);
    g_clear_error(&error);
    return status == 0;
}

std::optional<FileSet> Fetch(const fs::path& source, const fs::path& folder) {
    // npm installs beside these two files, so they are copied to keep node_modules out of the
    // source folder.
    for (const char* name : {"package.json", "package-lock.json"}) WriteFile(folder / name, ReadFile(source / name));
    FileSet files;
    if (!Install(folder)) return {};
    fs::path packages = folder / "node_modules/@expo-google-fonts";
    for (const Face& face : faces)
        files[std::string(face.Name) + ".ttf"] = ReadFile(packages / (std::string(face.InPackage) + ".ttf"));
    for (const std::string family : families) // every copy of a typeface needs its licence
        files[family + "-licence.txt"] = ReadFile(packages / family / "LICENSE_FONT");
    return files;
}

FileSet StandIns() {
    FileSet files;
    for (const Face& face : faces) {
        fs::path file = "/usr/share/fonts/truetype/quicksand/" + std::string(face.StandIn) + ".ttf";
        // A missing file is reported and left out; the others are still used.
        if (fs::exists(file)) files[std::string(face.Name) + ".ttf"] = ReadFile(file);
        else Report(file, 0, "this typeface is missing", "install the package fonts-quicksand");
    }
    return files;
}

} // namespace

bool BuildFonts(const fs::path& content, const fs::path& aside, FileSet& made) {
    fs::path source = content / "fonts";
    if (!fs::exists(source)) return true;
    // A new lock file or a changed table of faces gives another key, and so a fresh fetch instead
    // of the old entry.
    uint64_t key = Fingerprint(ReadFile(source / "package-lock.json"));
    for (const Face& face : faces) key = Fingerprint(std::string(face.Name) + face.InPackage, key);
    std::string entry = "fonts/" + Hex(key);
    std::optional<FileSet> fonts = FindShared(entry);
    if (!fonts) {
        fonts = Fetch(source, aside);
        if (fonts) Share(entry, *fonts);
        fs::remove_all(aside);
    }
    if (!fonts) Warn(source, 0, "the typefaces can't be fetched now; Quicksand stands in until the next build");
    for (auto& [name, bytes] : fonts ? *fonts : StandIns()) made["fonts/" + name] = bytes;
    return fonts.has_value();
}
