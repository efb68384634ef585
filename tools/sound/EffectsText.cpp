/*
 * Parses a text of effects line by line. A line with "effect" opens a new one and the other lines
 * add layers to the last one opened, so their order matters. After the fixed words, both kinds of
 * line hold pairs of a name and a value; a repeated name replaces the earlier value and an unknown
 * one fails.
 */
#include "tools/sound/Effects.h"
#include "tools/sound/Text.h"

// effect NAME LOUDNESS [room AMOUNT] [loop SECONDS] [ranks NOTE,NOTE...]
static Effect ReadEffect(const TextLine& line) {
    Effect effect{line.Word(1), ToNumber(line.Word(2)), line.Number, 0, 0, {}, {}};
    for (size_t i = 3; i < line.Words.size(); i += 2) {
        const std::string &setting = line.Words[i], &value = line.Word(i + 1);
        if (setting == "room") effect.Room = ToNumber(value);
        else if (setting == "loop") effect.Loop = ToNumber(value);
        else if (setting == "ranks") effect.Ranks = Split(value, ',');
        else Fail("unknown setting \"" + setting + "\"", "use room, loop or ranks");
    }
    return effect;
}

static void ReadSettings(Effect::Layer& layer, const TextLine& line, size_t first) {
    using Layer = Effect::Layer;
    // Pointers to members let one assignment below serve all these numbers. A new one needs a
    // field, an entry here and a word in the message.
    static const std::map<std::string, double Layer::*> settings = {
        {"step", &Layer::Step},         {"length", &Layer::Length}, {"attack", &Layer::Attack},
        {"velocity", &Layer::Velocity}, {"level", &Layer::Level},   {"width", &Layer::Width}};
    for (size_t i = first; i < line.Words.size(); i += 2) {
        const std::string &name = line.Words[i], &value = line.Word(i + 1);
        if (name == "at") {
            // Without this, the default start at 0 would sound in addition to the given ones.
            layer.Starts.clear();
            for (auto& start : Split(value, ',')) layer.Starts.push_back(ToNumber(start));
            continue;
        }
        auto setting = settings.find(name);
        if (setting == settings.end())
            Fail("unknown setting \"" + name + "\"", "use at, step, length, attack, velocity, level or width");
        layer.*setting->second = ToNumber(value);
    }
}

// play INSTRUMENT NOTES | tone sine/soft/bell RANGE | noise RANGE, each followed by settings and their values
static Effect::Layer ReadLayer(const TextLine& line) {
    using Kind = Effect::Layer::Kind;
    const std::string& word = line.Words[0];
    if (word != "play" && word != "tone" && word != "noise")
        Fail("unknown layer \"" + word + "\"", "use play, tone or noise");
    Kind kind = word == "play" ? Kind::Play : word == "tone" ? Kind::Tone : Kind::Noise;
    // Noise names no instrument or wave, so its range is word 1 and its settings begin at word 2;
    // otherwise these are 2 and 3.
    size_t notes = kind == Kind::Noise ? 1 : 2;
    Effect::Layer layer{kind, kind == Kind::Noise ? "" : line.Word(1), line.Word(notes), line.Number};
    ReadSettings(layer, line, notes + 1);
    return layer;
}

std::vector<Effect> ReadEffects(const std::string& path) {
    std::vector<Effect> effects;
    for (auto& line : ReadLines(path)) {
        // Comes before the parsing, so that a fault found there belongs to this line.
        AtLine(line.Number);
        if (line.Words[0] == "effect") effects.push_back(ReadEffect(line));
        else if (effects.empty()) Fail("a layer before the first effect", "begin with: effect NAME LOUDNESS");
        else effects.back().Layers.push_back(ReadLayer(line));
    }
    return effects;
}
