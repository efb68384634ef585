/*
 * Parses the text of a piece of music into a Track. The first word of a line selects a number, a
 * keyword or, once a section has begun, a line of chords or notes for it. Section lines are
 * checked against the parts read so far, so a part has to be declared above the lines that use it.
 * Each line is announced with AtLine before it is read, which lets any failure below name its
 * place. The first mistake ends the reading.
 */
#include "tools/sound/Text.h"
#include "tools/sound/Track.h"

// part NAME INSTRUMENT [SETTING VALUE]...
static void ReadPart(Track& track, const TextLine& line) {
    // Pointers to members let one loop set every field. A new setting needs a row here and a
    // mention in the message below.
    static const std::map<std::string, int Track::Part::*> settings = {{"level", &Track::Part::Level},
                                                                       {"pan", &Track::Part::Pan},
                                                                       {"reverb", &Track::Part::Reverb},
                                                                       {"velocity", &Track::Part::Velocity},
                                                                       {"centre", &Track::Part::Centre}};
    // The channel is the number of parts before this one: the first part gets 0, the second 1.
    Track::Part part{int(track.Parts.size()), line.Word(2)};
    for (size_t i = 3; i < line.Words.size(); i += 2) {
        auto setting = settings.find(line.Words[i]);
        if (setting == settings.end())
            Fail("unknown setting \"" + line.Words[i] + "\"", "use level, pan, reverb, velocity or centre");
        // Decimals are cut off, and a name without a value fails in Word.
        part.*setting->second = int(ToNumber(line.Word(i + 1)));
    }
    track.Parts[line.Word(1)] = part;
}

// Starts with one open bar, and each "|" opens another. "C | G" gives two bars, while "C |" leaves
// an empty last one and fails.
static std::vector<std::vector<std::string>> Bars(const TextLine& line, size_t first) {
    std::vector<std::vector<std::string>> bars(1);
    for (size_t i = first; i < line.Words.size(); i++) {
        if (line.Words[i] == "|") bars.emplace_back();
        else bars.back().push_back(line.Words[i]);
    }
    for (auto& bar : bars)
        if (bar.empty()) Fail("an empty bar", "write - for silence, or remove a |");
    return bars;
}

// chords ... | ...   PART[+PART] notes ... | ...   PART figure ... | ...
static void ReadSectionLine(Track& track, Track::Section& section, const TextLine& line) {
    if (line.Words[0] == "chords") {
        for (auto& bar : Bars(line, 1)) {
            // A further chords line in the same section appends its bars to the earlier ones.
            auto& chords = section.Chords.emplace_back();
            for (auto& name : bar) chords.push_back(ToChord(name));
        }
        return;
    }
    const std::string& kind = line.Word(1);
    if (kind != "notes" && kind != "figure") Fail("unknown kind \"" + kind + "\"", "write notes or figure");
    // "a+b notes ..." stores the same bars twice, once for each part.
    for (auto& part : Split(line.Words[0], '+')) {
        if (!track.Parts.contains(part)) Fail("unknown part \"" + part + "\"", "add a line: part " + part + " piano");
        section.Lines.push_back({part, kind == "figure", Bars(line, 2), line.Number});
    }
}

// Runs after the whole text is read, because the play line may stand above the sections that it
// names. Sections that aren't played are not checked.
static void CheckPlayed(const Track& track) {
    if (track.Order.empty()) Fail("no section is played", "add a line like: play A A B");
    for (auto& name : track.Order) {
        auto section = track.Sections.find(name);
        if (section == track.Sections.end() || section->second.Chords.empty())
            Fail("section \"" + name + "\" has no chords", "write the section or remove it from the play line");
    }
}

Track ReadTrack(const std::string& path) {
    static const std::map<std::string, double Track::*> numbers = {
        {"tempo", &Track::Tempo}, {"loudness", &Track::Loudness}, {"bright", &Track::Bright}, {"swing", &Track::Swing}};
    Track track;
    // Stays valid while sections are added, since a std::map doesn't move its elements. Naming a
    // section again continues it.
    Track::Section* section = nullptr;
    int playLine = 0;
    for (auto& line : ReadLines(path)) {
        AtLine(line.Number);
        const std::string& word = line.Words[0];
        // Numbers and keywords are tested before section lines, so they work inside a section too,
        // and a part named like one of them can't start a line there.
        if (auto number = numbers.find(word); number != numbers.end()) track.*number->second = ToNumber(line.Word(1));
        else if (word == "track") track.Name = line.Word(1), track.Number = line.Number;
        else if (word == "beats") track.Beats = int(ToNumber(line.Word(1)));
        else if (word == "play") track.Order.assign(line.Words.begin() + 1, line.Words.end()), playLine = line.Number;
        else if (word == "section") section = &track.Sections[line.Word(1)];
        else if (word == "part") ReadPart(track, line);
        else if (section) ReadSectionLine(track, *section, line);
        else Fail("\"" + word + "\" is used before the first section", "move it below a section line");
    }
    // Without a play line this is 0, and the message names only the file.
    AtLine(playLine);
    CheckPlayed(track);
    return track;
}
