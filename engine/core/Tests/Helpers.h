#pragma once
// Runs the game frame by frame.
#include "engine/core/Log.h"
#include "engine/core/Loop.h"

inline void RunFrames(int count) {
    for (int i = 0; i < count; ++i) engine::Loop::Frame(1 / 60.f);
}

// Counts its instances, to see that a task that has ended releases everything.
struct Held {
    int& Count;
    explicit Held(int& count) : Count(count) { ++Count; }
    ~Held() { --Count; }
};
