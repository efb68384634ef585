#pragma once
#include <cstdint>

namespace engine {

// A generator of its own for everything that must repeat: the same seed gives the same numbers on every machine.
class Random {
public:
    explicit Random(uint32_t seed = FreshSeed());
    int Next();        // 0 up to, not including, 2^31 - 1
    int Next(int max); // 0 up to, not including, max; 0 when max is 0
    int Next(int min, int max);
    double NextDouble();               // 0 up to, not including, 1
    float Range(float from, float to); // both ends included

    static uint32_t FreshSeed();
    static void SetSeed(uint32_t seed); // makes all fresh seeds of this run repeat

private:
    uint64_t Bits();
    uint64_t _state;
};

} // namespace engine
