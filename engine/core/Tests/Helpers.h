#pragma once
// Runs the game frame by frame.
#include "engine/core/Log.h"
#include "engine/core/Loop.h"

inline void RunFrames(int count) {
    for (int i = 0; i < count; ++i) engine::Loop::Frame(1 / 60.f);
}

// While it exists, only warnings and errors are logged. Tests that come later get every line again.
struct QuietLog {
    QuietLog() { engine::SetLowestLogLevel(engine::LogLevel::Warning); }
    ~QuietLog() { engine::SetLowestLogLevel(engine::LogLevel::Debug); }
    QuietLog(const QuietLog&) = delete;
};

// Counts its instances, to see that a task that has ended releases everything.
struct Held {
    int& Count;
    explicit Held(int& count) : Count(count) { ++Count; }
    ~Held() { --Count; }
};
