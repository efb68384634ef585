#pragma once
// Stepping the game by hand and catching what it reports.
#include "engine/core/Loop.h"

inline void RunFrames(int count) {
    for (int i = 0; i < count; ++i) engine::Loop::Frame(1 / 60.f);
}

// Collects reported errors as long as it lives.
struct ErrorTrap {
    std::string All;
    ErrorTrap() : _before(engine::OnError) {
        engine::OnError = [this](const std::string& text) { All += text + "\n"; };
    }
    ~ErrorTrap() { engine::OnError = _before; }
    bool Has(std::string_view text) const { return All.find(text) != All.npos; }

private:
    std::function<void(const std::string&)> _before;
};

// Counts how many are held, to see that ended tasks let go.
struct Held {
    int& Count;
    explicit Held(int& count) : Count(count) { ++Count; }
    ~Held() { --Count; }
};
