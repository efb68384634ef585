// Commands that wait for something or check it.
#include "app/Program.h"
#include "engine/scene/Widgets/Toggle.h"
#include "tools/play/Commands.h"
#include "tools/play/Script.h"
#include "tools/play/Seen.h"
#include "tools/play/Statistics.h"
#include <fstream>
#include <iostream>
#include <png.h>

static PlayCommand wait("wait", "SECONDS", [](PlayCall& call) -> PlayStep {
    float duration = call.Number();
    return [=](float seconds) { return seconds >= duration; };
});

static PlayStep Await(PlayCall& call, bool there) {
    std::string name = call.Word();
    float limit = call.Number(10);
    return [=](float seconds) {
        if (bool(FindSeen(name)) == there) return true;
        if (seconds >= limit) throw PlayFault("\"" + name + (there ? "\" did not appear" : "\" did not go away"));
        return false;
    };
}

static PlayCommand until("until", "NAME [seconds]: until it can be seen",
                         [](PlayCall& call) { return Await(call, true); });
static PlayCommand gone("gone", "NAME [seconds]: until it can't be seen any more",
                        [](PlayCall& call) { return Await(call, false); });

static PlayCommand moves("moves", "NAME [seconds]: until it moves or grows", [](PlayCall& call) -> PlayStep {
    std::string name = call.Word();
    float limit = call.Number(10);
    auto area = [name] {
        auto seen = FindSeen(name);
        return seen ? seen->What->WorldArea() : Rect();
    };
    return [=, before = area()](float seconds) {
        if (area() != before) return true;
        if (seconds >= limit) throw PlayFault("\"" + name + "\" did not move");
        return false;
    };
});

static PlayQuestion see("see", "TEXT: fails unless the screen shows that text", [](PlayCall& call) {
    if (std::string text = call.Rest(); !IsTextSeen(text)) throw PlayFault("the screen doesn't show \"" + text + "\"");
});

static PlayQuestion is("is", "NAME on|off: fails unless the switch is in that position", [](PlayCall& call) {
    std::string name = call.Word(), state;
    auto seen = FindSeen(name);
    auto toggle = seen ? seen->What->Get<Toggle>() : nullptr;
    if (!toggle) throw PlayFault("there is no switch \"" + name + "\"");
    state = toggle->On() ? "on" : "off";
    if (call.Word() != state) throw PlayFault("the switch is " + state);
});

static void Write(const std::string& file, const std::string& text) {
    if (!(std::ofstream(file) << text).flush()) throw PlayFault("cannot write " + file);
}

static PlayQuestion shot("shot", "FILE.png: a picture", [](PlayCall& call) {
    std::string file = call.Rest();
    Pixels picture = call.Program.Picture();
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(picture.W);
    image.height = png_uint_32(picture.H);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    if (!png_image_write_to_file(&image, file.c_str(), 0, picture.Data.data(), 0, nullptr))
        throw PlayFault("cannot write " + file + ": " + image.message);
});

static PlayQuestion tree("tree", "FILE.json: every visible object",
                         [](PlayCall& call) { Write(call.Rest(), SeenAsJson()); });

static PlayQuestion stats("stats", "FILE.json: the processor time of the frames since the last call",
                          [](PlayCall& call) { Write(call.Rest(), call.Statistics.Take(call.Program)); });

// Prints a figure beside its limit. If the figure misses the limit, the play only fails at its end, to print all
// figures.
static void Compare(PlayCall& call, bool atMost) {
    std::string name = call.Word();
    double figure = call.Statistics.Last(name), limit = double(call.Number());
    std::cout << call.Rest() << ": " << figure << ", at " << (atMost ? "most " : "least ") << limit << "\n";
    if (atMost ? figure <= limit : figure >= limit) return;
    call.Statistics.Missed = true;
    std::cerr << Script::Playing->Place() << "\n  " << name << " is " << figure << "\n";
}
static PlayQuestion atMost("atmost", "FIGURE LIMIT TEXT: a figure of the last stats, like cpu.median",
                           [](PlayCall& call) { Compare(call, true); });
static PlayQuestion atLeast("atleast", "FIGURE LIMIT TEXT", [](PlayCall& call) { Compare(call, false); });
