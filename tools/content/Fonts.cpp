#include "tools/content/Fonts.h"
#include "tools/content/Fault.h"
#include <glib.h>

namespace {

struct Face {
    const char *Name, *InPackage, *StandIn;
};

constexpr Face faces[] = {
    {"Fredoka-Medium", "fredoka/500Medium/Fredoka_500Medium", "Quicksand-Medium"},
    {"Fredoka-SemiBold", "fredoka/600SemiBold/Fredoka_600SemiBold", "Quicksand-Bold"},
    {"DMSerifDisplay-Regular", "dm-serif-display/400Regular/DMSerifDisplay_400Regular", "Quicksand-Bold"},
    {"Caveat-Bold", "caveat/700Bold/Caveat_700Bold", "Quicksand-Medium"},
};

// Exactly the versions and fingerprints of the lock file; no script of a package is run. Without a network it says so
// at once: the next build tries again.
bool Install(const fs::path& folder) {
    const char* words[] = {
        "npm",  "ci", "--ignore-scripts", "--no-audit", "--no-fund", "--fetch-retries=0", "--fetch-timeout=15000",
        nullptr};
    int status = 1;
    GError* error = nullptr;
    auto quiet = GSpawnFlags(G_SPAWN_SEARCH_PATH | G_SPAWN_STDOUT_TO_DEV_NULL | G_SPAWN_STDERR_TO_DEV_NULL);
    g_spawn_sync(folder.c_str(), const_cast<char**>(words), nullptr, quiet, nullptr, nullptr, nullptr, nullptr, &status,
                 &error);
    g_clear_error(&error);
    return status == 0;
}

} // namespace

bool BuildFonts(const fs::path& content, const fs::path& out, const fs::path& cache) {
    fs::path source = content / "fonts", stamp = cache / "installed";
    if (!fs::exists(source)) return true;
    std::string wanted = ReadFile(source / "package-lock.json");
    if (fs::exists(stamp) && ReadFile(stamp) == wanted && fs::exists(out / "caveat-licence.txt")) return true;
    for (const char* name : {"package.json", "package-lock.json"}) WriteFile(cache / name, ReadFile(source / name));
    bool installed = Install(cache);
    fs::path packages = cache / "node_modules/@expo-google-fonts", standIns = "/usr/share/fonts/truetype/quicksand";
    for (const Face& face : faces) {
        fs::path file = (installed ? packages / face.InPackage : standIns / face.StandIn).string() + ".ttf";
        if (fs::exists(file)) WriteFile(out / (std::string(face.Name) + ".ttf"), ReadFile(file));
        else Report(file, 0, "this typeface is missing", "install the package fonts-quicksand");
    }
    for (const char* family : {"fredoka", "dm-serif-display", "caveat"}) // every copy of them brings its licence
        if (installed)
            WriteFile(out / (family + std::string("-licence.txt")), ReadFile(packages / family / "LICENSE_FONT"));
    if (installed) WriteFile(stamp, wanted);
    else Warn(source, 0, "the typefaces can't be fetched now; Quicksand stands in until the next build");
    return installed;
}
