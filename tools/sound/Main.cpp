// Turns text into sound: sound-build SOURCE SOUNDFONT TEXT FOLDER
// A .track becomes one looping piece of music, an .effects file many short sounds. FOLDER/TEXT.txt tells what came out
// and what it was made from: all build types share the folder, and only the first one has work to do. What any clone of
// the project on this machine has played is taken from the shared cache.
#include "tools/content/Files.h"
#include "tools/sound/Effects.h"
#include "tools/sound/Text.h"
#include "tools/sound/Track.h"
#include <iostream>

// Changes with the text and with every source of this program.
static std::string Origin(const fs::path& source, const fs::path& text) {
    uint64_t origin = Fingerprint(ReadFile(text));
    for (const fs::path& file : FilesBelow(source / "tools/sound")) origin = Fingerprint(ReadFile(file), origin);
    return Hex(origin);
}

static void Build(const fs::path& soundFont, const fs::path& text, Output& output) {
    Synth synth(soundFont);
    if (text.extension() == ".track") BuildTrack(synth, text, output);
    else BuildEffects(synth, text, output);
}

static int Run(const fs::path& source, const fs::path& soundFont, const fs::path& text, const fs::path& folder) {
    std::string name = text.filename().string() + ".txt", origin = Origin(source, text);
    fs::path report = folder / name, stored = SharedCache() / "sounds" / origin;
    if (ReadFile(report).starts_with("from " + origin)) {
        Touch(report);
        return 0;
    }
    Lock lock(SharedCache() / "lock", Fingerprint(origin)); // another clone may be playing it right now
    if (!fs::exists(stored / name)) {
        fs::create_directories(stored);
        Output output{stored, "from " + origin + "\n"};
        Build(soundFont, text, output);
        if (ReportedFaults()) return 1;
        WriteFile(stored / name, output.Table);
    }
    Touch(stored / name); // the first to be forgotten
    for (const fs::path& sound : FilesBelow(stored, ".ogg")) {
        Touch(sound);
        WriteFile(folder / sound.filename(), ReadFile(sound));
    }
    WriteFile(report, ReadFile(stored / name));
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
