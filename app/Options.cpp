#include "app/Options.h"
#include "engine/core/Files.h"
#include <charconv>

namespace {

template <class T> T ToNumber(std::string_view text, const std::string& what) {
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        throw OptionError("\"" + std::string(text) + "\" is not a valid " + what);
    return value;
}

void ReadSize(Options& options, std::string_view text) {
    size_t by = text.find('x');
    if (by == text.npos) throw OptionError("a size looks like 1080x1920");
    options.Width = ToNumber<int>(text.substr(0, by), "width");
    options.Height = ToNumber<int>(text.substr(by + 1), "height");
    if (std::min(options.Width, options.Height) < 100 || std::max(options.Width, options.Height) > 8192)
        throw OptionError("a window is 100 to 8192 pixels wide and high");
}

#ifdef OTTILIE_DEV
void ReadMoment(Options& options, std::string_view text) {
    DateTime moment;
    if (!DateTime::Parse(text, moment)) throw OptionError("a moment looks like 2026-01-05T09:00Z");
    options.Now = moment.UnixMs();
}
#endif

struct Option {
    const char *Name, *Value, *Help; // options without Help are for the program itself
    void (*Take)(Options&, std::string_view value);
};

const Option all[] = {
    {"--mute", "", "without sound", [](Options& o, std::string_view) { o.Mute = true; }},
    {"--size", "WxH", "size of the window, like 1080x1920", ReadSize},
    {"--data", "DIR", "the folder with the player's data", [](Options& o, std::string_view v) { o.Data = v; }},
    {"--content", "ADDRESS", "a web server that has the pictures, like tools/serve.sh",
     [](Options& o, std::string_view v) { o.Content = v; }},
    {"--cloud", "URL", "also saves the game there, like http://127.0.0.1:13370/cloud",
     [](Options& o, std::string_view v) { o.Cloud = v; }},
    {"--seed", "N", "gives the same random numbers each time",
     [](Options& o, std::string_view v) { o.Seed = ToNumber<uint32_t>(v, "seed"); }},
    {"--opened-by", "REMINDER", nullptr,
     [](Options& o, std::string_view v) { o.OpenedBy = ToNumber<int32_t>(v, "reminder"); }},
    {"--remind", "", nullptr, [](Options& o, std::string_view) { o.Remind = true; }},
#ifdef OTTILIE_DEV
    {"--scene", "NAME", "begins in that scene", [](Options& o, std::string_view v) { o.Scene = v; }},
    {"--headless", "", "runs without a screen and a sound device",
     [](Options& o, std::string_view) { o.Headless = true; }},
    {"--play", "FILE", "plays a script; - reads it from standard input",
     [](Options& o, std::string_view v) { o.Play = v; }},
    {"--fast", "", "plays in steps of 1/60 s without waiting", [](Options& o, std::string_view) { o.Fast = true; }},
    {"--compare", "", "fails if a play shows anything else than with every frame drawn completely",
     [](Options& o, std::string_view) { o.Compare = true; }},
    {"--record", "FILE.wav", "records the sound of a fast play", [](Options& o, std::string_view v) { o.Record = v; }},
    {"--now", "TIME", "the device clock at the start of a fast play, like 2026-01-05T09:00Z", ReadMoment},
    {"--clock", "SERVER", "the time server for a play; without one, the device clock counts as right",
     [](Options& o, std::string_view v) { o.TimeServer = v; }},
    {"--resumed", "PLACE", nullptr, [](Options& o, std::string_view v) { o.Resumed = v; }},
#endif
};

} // namespace

Options ReadOptions(std::span<char* const> words) {
    Options options;
    for (size_t i = 0; i < words.size(); i++) {
        std::string name = words[i];
        auto option = std::ranges::find(all, name, &Option::Name);
        if (option == std::end(all)) throw OptionError("there is no option " + name + "; --help lists them");
        if (*option->Value && (i + 1 == words.size() || !*words[i + 1]))
            throw OptionError(name + " needs a value: " + option->Value);
        option->Take(options, *option->Value ? words[++i] : "");
    }
    if (options.Play.empty() && (options.Fast || options.Now))
        throw OptionError("--fast and --now belong to a play: add --play FILE");
    return options;
}

std::filesystem::path DataFolderFor(const Options& options) {
    return options.Data.empty() ? UserDataFolder("ottilie") : std::filesystem::absolute(options.Data);
}

std::string OptionsHelp() {
    std::string help = "Studio Ottilie\n\n";
    for (auto& option : all) {
        if (!option.Help) continue;
        std::string name = std::string("  ") + option.Name + " " + option.Value;
        help += name + std::string(20 - name.size(), ' ') + option.Help + "\n";
    }
    return help;
}
