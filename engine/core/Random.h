#pragma once
#include <cstdint>

namespace engine {

// The same seed gives the same numbers on every machine. Use a separate generator for everything that must repeat.
class Random {
public:
    explicit Random(uint32_t seed = FreshSeed());
    int Next();        // 0 up to, not including, 2^31 - 1
    int Next(int max); // 0 up to, not including, max; 0 if max is 0
    int Next(int min, int max);
    double NextDouble();               // 0 up to, not including, 1
    float Range(float from, float to); // both ends included

    static uint32_t FreshSeed();
    static void SetSeed(uint32_t seed); // from here on, FreshSeed returns the same seeds in each run

private:
    uint64_t Bits();
    uint64_t _state;
};

} // namespace engine
