#pragma once
// Stepping the game by hand and catching what it reports.
#include "engine/core/Log.h"
#include "engine/core/Loop.h"

inline void RunFrames(int count) {
    for (int i = 0; i < count; ++i) engine::Loop::Frame(1 / 60.f);
}

// Catches what is reported as long as it lives.
struct ErrorTrap : engine::LogCatcher {
    std::string All() const {
        std::string all;
        for (auto& line : Lines()) all += line + "\n";
        return all;
    }
    bool Has(std::string_view text) const { return All().find(text) != std::string::npos; }
};

// Counts how many are held, to see that ended tasks let go.
struct Held {
    int& Count;
    explicit Held(int& count) : Count(count) { ++Count; }
    ~Held() { --Count; }
};
