// Turns texts into sounds: sound-build SOURCE SOUNDFONT TEXT
// A .track becomes one looping piece of music, an .effects file many short sounds. They go to build/content/sounds,
// with a report of the measured results: TEXT.txt. If another clone on this machine has already made the same
// sounds, they are copied from the shared cache. Without SOUNDFONT and TEXT, the program deletes the sounds that no
// report names any more.
#include "tools/content/Files.h"
#include "tools/sound/Effects.h"
#include "tools/sound/Text.h"
#include "tools/sound/Track.h"
#include <iostream>
#include <set>
#include <sstream>

// Changes with the text, the instruments and every source of this program.
static std::string Origin(const fs::path& source, const fs::path& soundFont, const fs::path& text) {
    uint64_t origin = Fingerprint(ReadFile(text), Fingerprint(std::to_string(fs::file_size(soundFont))));
    for (const fs::path& file : FilesBelow(source / "tools/sound")) origin = Fingerprint(ReadFile(file), origin);
    return Hex(origin);
}

static std::string Play(const fs::path& soundFont, const fs::path& text, const fs::path& folder) {
    Synth synth(soundFont);
    Output output{folder, ""};
    if (text.extension() == ".track") BuildTrack(synth, text, output);
    else BuildEffects(synth, text, output);
    return output.Table;
}

static int Build(const fs::path& source, const fs::path& soundFont, const fs::path& text) {
    std::string origin = Origin(source, soundFont, text);
    Lock lock(SharedCache() / "lock", Fingerprint(origin)); // another clone may be making the same sounds right now
    std::optional<FileSet> files = FindShared("sounds/" + origin);
    if (!files) {
        fs::path aside = source / "build/content-cache" / text.filename();
        fs::remove_all(aside);
        fs::create_directories(aside);
        files.emplace();
        (*files)[text.filename().string() + ".txt"] = Play(soundFont, text, aside);
        for (const fs::path& sound : FilesBelow(aside)) (*files)[sound.filename()] = ReadFile(sound);
        fs::remove_all(aside);
        if (ReportedFaults()) return 0;
        Share("sounds/" + origin, *files);
    }
    for (auto& [name, bytes] : *files) WriteIfChanged(source / "build/content/sounds" / name, bytes);
    return 0;
}

static int DeleteOthers(const fs::path& source) {
    fs::path folder = source / "build/content/sounds";
    std::set<std::string> known;
    for (const fs::path& report : FilesBelow(folder, ".txt")) {
        if (!fs::exists(source / "content/sounds" / report.stem())) continue;
        known.insert(report.filename());
        std::istringstream lines(ReadFile(report));
        for (std::string line; std::getline(lines, line);) known.insert(line.substr(0, line.find(' ')) + ".ogg");
    }
    for (const fs::path& file : FilesBelow(folder))
        if (!known.contains(file.filename())) fs::remove(file);
    return 0;
}

int main(int count, char** arguments) {
    try {
        if (count == 4) return Build(arguments[1], arguments[2], arguments[3]);
        if (count == 2) return DeleteOthers(arguments[1]);
        std::cerr << "sound-build SOURCE [SOUNDFONT TEXT]\n";
    } catch (const Fault& fault) { // a mistake in the text: the game keeps the last good sound
        std::cerr << fault.what() << "\n";
        return 0;
    } catch (const std::exception& error) { std::cerr << error.what() << "\n"; }
    return 1;
}
