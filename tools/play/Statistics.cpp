#include "tools/play/Statistics.h"
#include "app/Program.h"
#include "engine/core/Json.h"
#include "tools/play/Commands.h"
#include "tools/tests/Slowness.h"
#include <fstream>
#include <iostream>
#include <sys/mman.h>
#include <sys/resource.h>
#include <unistd.h>

static double Milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

// How many ms the system needs to provide a page of memory when it's first used.
static double MillisecondsPerPage() {
    constexpr size_t Size = 1 << 18; // little, because the start is measured, too
    const auto page = size_t(sysconf(_SC_PAGESIZE));
    double best = 1e9;
    for (int attempt = 0; attempt < 5; ++attempt) {
        void* memory = mmap(nullptr, Size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
        if (memory == MAP_FAILED) return 0;
        double start = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        for (size_t i = 0; i < Size; i += page) static_cast<volatile char*>(memory)[i] = 1;
        best = std::min(best, Milliseconds(CLOCK_THREAD_CPUTIME_ID) - start);
        munmap(memory, Size);
    }
    return best / double(Size / page);
}

// The processor time without the part in which the system provided memory. On some virtual machines, that part is fifty
// times as long as elsewhere, and longer than the game's own work.
static double WorkMilliseconds(clockid_t clock) {
    static const double perPage = MillisecondsPerPage();
    rusage used;
    getrusage(clock == CLOCK_THREAD_CPUTIME_ID ? RUSAGE_THREAD : RUSAGE_SELF, &used);
    return Milliseconds(clock) - double(used.ru_minflt) * perPage;
}

void PlayStatistics::BeginFrame() {
    static constexpr size_t TenMinutes = 36'000;
    if (_frames.size() == TenMinutes) _frames.clear(); // no script has asked for them
    double process = WorkMilliseconds(CLOCK_PROCESS_CPUTIME_ID);
    if (!_frames.empty()) _frames.back().Cpu = process - _process; // including the time between the frames
    _process = process;
    _thread = WorkMilliseconds(CLOCK_THREAD_CPUTIME_ID);
    _frames.emplace_back();
}

void PlayStatistics::Stepped() {
    double now = WorkMilliseconds(CLOCK_THREAD_CPUTIME_ID);
    _frames.back().Game = now - std::exchange(_thread, now);
}

void PlayStatistics::Shown() {
    _frames.back().Drawing = WorkMilliseconds(CLOCK_THREAD_CPUTIME_ID) - _thread;
    if (_firstFrameMs == 0) _firstFrameMs = Milliseconds(CLOCK_BOOTTIME) - _processStart * 1000;
}

static double MemoryMB() {
    long pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident * sysconf(_SC_PAGESIZE)) / 1048576;
}

static int CountObjects(const Object& object) {
    int count = 1;
    for (auto* child : object.Children()) count += CountObjects(*child);
    return count;
}

std::string PlayStatistics::Take(Program& program) {
    if (!_frames.empty()) _frames.pop_back(); // the current frame hasn't ended
    double process = WorkMilliseconds(CLOCK_PROCESS_CPUTIME_ID), now = Milliseconds(CLOCK_BOOTTIME),
           slowness = Slowness();
    JsonWriter json;
    _last.clear();
    auto number = [&](const std::string& name, double value, const std::string& group = {}) {
        json.Key(name);
        json.Real(_last[group + name] = std::round(value * 1000) / 1000);
    };
    auto time = [&](const std::string& name, double value, const std::string& group = {}) {
        number(name, value, group);
        _last[group + name] = std::round(value / slowness * 1000) / 1000;
    };
    auto spread = [&](const std::string& name, double Frame::* part) {
        std::vector<double> times;
        for (auto& frame : _frames) times.push_back(frame.*part);
        std::ranges::sort(times);
        json.Key(name);
        json.Open('{');
        time("median", times.empty() ? 0 : times[times.size() / 2], name + ".");
        time("p95", times.empty() ? 0 : times[times.size() * 95 / 100], name + ".");
        time("max", times.empty() ? 0 : times.back(), name + ".");
        json.Close('}');
    };
    json.Open('{');
    number("frames", double(_frames.size()));
    spread("game", &Frame::Game);
    spread("drawing", &Frame::Drawing);
    spread("cpu", &Frame::Cpu);
    time("load", (process - _taken.Cpu) / (now - _taken.Time) * 100);
    number("draws", double(program.Drawn().Runs().size()));
    number("pixels", program.OpenWindow().Renderer().Stats().Pixels);
    number("objects", CountObjects(World::Root()) - 1);
    int textures = program.OpenWindow().Renderer().Stats().Textures;
    number("newTextures", textures - std::exchange(_textures, textures));
    number("textureMB", double(program.OpenWindow().Renderer().Stats().TextureBytes) / 1048576);
    number("memoryMB", MemoryMB());
    time("firstFrameMs", _firstFrameMs);
    time("sinceStartMs", now - _processStart * 1000);
    json.Close('}');
    _frames.clear();
    _taken = {WorkMilliseconds(CLOCK_PROCESS_CPUTIME_ID), Milliseconds(CLOCK_BOOTTIME)};
    _measuring = true;
    return json.Text + "\n";
}

void PlayStatistics::Tell(const std::string& name, double figure) {
    _last[name] = std::round(figure * 10) / 10;
    std::cout << name << " " << _last[name] << std::endl;
}

double PlayStatistics::Last(const std::string& name) const {
    auto found = _last.find(name);
    if (found == _last.end()) throw PlayFault("the last stats have no \"" + name + "\"");
    return found->second;
}
