#pragma once

struct Options;

// What one process of a play passes to the next.
struct Relay {
    std::optional<int> Line; // the last line that was played; nothing in the first process
    int64_t Now = 0;         // device clock, UTC ms
    double ProcessStart = 0; // seconds since boot

    static Relay Taken(const Options& options);
    // Replaces this process by the next one, as if the game had been killed and started again.
    [[noreturn]] void Pass() const;
};
