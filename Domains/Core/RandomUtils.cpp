/*
 * Draws random numbers from one shared generator, or from a generator that the caller passes in.
 * Draws on the shared one go through Draw, which holds the mutex, counts them and puts in a new
 * generator after a while.
 */
#include "Domains/Data/Core/RandomUtils.h"
#include <mutex>

namespace {
struct Source {
    std::mutex Turn;
    Random Generator;
    int UsageCount = 0;
};
Source& TheSource() {
    static Source source;
    return source;
}
constexpr int recreationThreshold = 10'000;

template <class F> auto Draw(F draw) {
    auto& source = TheSource();
    std::lock_guard turn(source.Turn);
    // The 10,000th draw already comes from the new generator and sets the count back to 0, so
    // outside the lock the count is between 0 and 9,999.
    if (++source.UsageCount >= recreationThreshold) {
        source.Generator = Random();
        source.UsageCount = 0;
    }
    return draw(source.Generator);
}
} // namespace

int RandomUtils::Next() {
    return Draw([](Random& random) { return random.Next(); });
}
int RandomUtils::Next(int maxValue) { return Next(0, maxValue); }
int RandomUtils::Next(int minValue, int maxValue) {
    return Draw([=](Random& random) { return random.Next(minValue, maxValue); });
}
double RandomUtils::NextDouble() {
    return Draw([](Random& random) { return random.NextDouble(); });
}
// A 0 after at least one draw means that the latest draw has replaced the generator.
int RandomUtils::GetUsageCount() {
    std::lock_guard turn(TheSource().Turn);
    return TheSource().UsageCount;
}

Int2 RandomUtils::RandomInt2(Random& random, Int2 minValue, Int2 maxValue) {
    int x = random.Next(minValue.X, maxValue.X);
    return {x, random.Next(minValue.Y, maxValue.Y)};
}

std::string RandomUtils::RandomString(Random& random, int length) {
    static constexpr std::string_view signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    std::string text(size_t(length), ' ');
    for (char& sign : text) sign = signs[size_t(random.Next(int(signs.size())))];
    return text;
}
