#pragma once

struct Options;

// What one process of a play hands to the next.
struct Relay {
    std::optional<int> Line; // of the script that was reached; none in the first process
    int64_t Now = 0;         // device clock, UTC ms
    double ProcessStart = 0; // seconds since boot

    static Relay Taken(const Options& options);
    [[noreturn]] void Pass() const; // this process becomes the next one, as if it had been killed and started again
};
