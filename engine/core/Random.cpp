#include "engine/core/Random.h"
#include <atomic>
#include <random>
#include <stdexcept>

namespace engine {

static std::atomic<uint64_t> seeds; // 0: fresh seeds are truly random

static uint64_t Mixed(uint64_t z) { // splitmix64
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
    return z ^ (z >> 31);
}
static constexpr uint64_t step = 0x9e3779b97f4a7c15u;

Random::Random(uint32_t seed) : _state(seed) {}
uint64_t Random::Bits() { return Mixed(_state += step); }

int Random::Next() { return Next(0, 0x7fffffff); }
int Random::Next(int max) { return Next(0, max); }
int Random::Next(int min, int max) {
    if (min > max) throw std::out_of_range("random number: the smallest is above the largest");
    auto span = uint64_t(int64_t(max) - min);
    return int(min + int64_t(((Bits() >> 32) * span) >> 32));
}
double Random::NextDouble() { return double(Bits() >> 11) * 0x1p-53; }
float Random::Range(float from, float to) { return from + (to - from) * float(NextDouble()); }

uint32_t Random::FreshSeed() {
    if (seeds) return uint32_t(Mixed(seeds += step));
    return std::random_device()();
}
void Random::SetSeed(uint32_t seed) { seeds = uint64_t(seed) << 1 | 1; }

} // namespace engine
