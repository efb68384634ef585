#include "engine/core/Loop.h"
#include "engine/core/Services.h"
#include <mutex>

namespace engine {

Loop::Steps Loop::Scene;
static std::mutex postedLock;
static std::vector<std::function<void()>> posted;

void Loop::Post(std::function<void()> call) {
    std::lock_guard lock(postedLock);
    posted.push_back(std::move(call));
}

static void RunPosted() {
    std::vector<std::function<void()>> calls;
    {
        std::lock_guard lock(postedLock);
        calls.swap(posted);
    }
    for (auto& call : calls) Guarded("posted call", call);
}

void Loop::Frame() {
    static double last = Clocks::SinceBoot();
    double now = Clocks::SinceBoot();
    Frame(float(std::max(0.0, now - std::exchange(last, now)))); // a test may have set the clock back
}

void Loop::Frame(float realSeconds) {
    Clocks::Advance(realSeconds);
    float seconds = Clocks::Delta();
    RunPosted();
    if (Scene.Start) Scene.Start();
    Services::TickAll(seconds);
    if (Scene.Update) Scene.Update(seconds);
    RunTweens();
    RunTasks();                     // last, so that a task has the last word on a position
    if (Scene.Start) Scene.Start(); // nothing is shown before its start
    BeginTweens();
    if (Scene.Layout) Scene.Layout();
    if (Scene.End) Scene.End(); // the memory of destroyed objects
    BuryRetired();
}

} // namespace engine
