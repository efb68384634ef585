#pragma once
// Stepping the game by hand and catching what it reports.
#include "engine/core/Log.h"
#include "engine/core/Loop.h"

inline void RunFrames(int count) {
    for (int i = 0; i < count; ++i) engine::Loop::Frame(1 / 60.f);
}

// Counts how many are held, to see that ended tasks let go.
struct Held {
    int& Count;
    explicit Held(int& count) : Count(count) { ++Count; }
    ~Held() { --Count; }
};
