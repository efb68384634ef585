// Turns text into sound: sound-build SOURCE SOUNDFONT TEXT FOLDER
// A .track becomes one looping piece of music, an .effects file many short sounds. FOLDER/TEXT.txt tells what came out
// and what it was made from: all build types share the folder, and only the first one has work to do.
#include "tools/sound/Effects.h"
#include "tools/sound/Text.h"
#include "tools/sound/Track.h"
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <set>

namespace fs = std::filesystem;

static std::string ReadWhole(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// Changes with the text and with every source of this program.
static std::string Origin(const fs::path& source, const fs::path& text) {
    std::set<fs::path> files{text};
    for (auto& entry : fs::directory_iterator(source / "tools/sound")) files.insert(entry.path());
    uint64_t hash = 14695981039346656037u;
    for (auto& file : files)
        for (unsigned char byte : ReadWhole(file)) hash = (hash ^ byte) * 1099511628211u;
    return Print("from %016lx\n", hash);
}

static void Build(const fs::path& soundFont, const fs::path& text, Output& output) {
    Synth synth(soundFont);
    if (text.extension() == ".track") BuildTrack(synth, text, output);
    else BuildEffects(synth, text, output);
}

static int Run(const fs::path& source, const fs::path& soundFont, const fs::path& text, const fs::path& folder) {
    fs::path report = folder / (text.filename().string() + ".txt");
    std::string origin = Origin(source, text);
    fs::create_directories(folder);
    if (ReadWhole(report).starts_with(origin)) {
        fs::last_write_time(report, fs::file_time_type::clock::now());
        return 0;
    }
    Output output{folder, origin};
    Build(soundFont, text, output);
    if (ReportedFaults()) return 1;
    std::ofstream(report) << output.Table;
    return 0;
}

int main(int count, char** arguments) {
    if (count != 5) {
        std::cerr << "sound-build SOURCE SOUNDFONT TEXT FOLDER\n";
        return 1;
    }
    try {
        return Run(arguments[1], arguments[2], arguments[3], arguments[4]);
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << "\n";
        return 1;
    }
}
