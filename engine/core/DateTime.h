#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A moment in steps of 100 ns since the year 1. The two top bits say which clock it belongs to. Only stored records use
// this type. Everywhere else, moments are UTC milliseconds.
struct DateTime {
    enum class Clock { Unspecified, Utc, Local, LocalRepeated };
    uint64_t Bits = 0;

    static DateTime FromTicks(int64_t ticks, Clock clock = Clock::Utc);
    static DateTime FromUnixMs(int64_t ms);
    int64_t Ticks() const { return int64_t(Bits & TickMask); }
    Clock Whose() const { return Clock(Bits >> 62); }
    int64_t UnixMs() const;

    std::string Text() const;                                // 2024-01-31T09:30:00Z
    static bool Parse(std::string_view text, DateTime& out); // also reads a time with an offset, or only a date
    bool operator==(const DateTime&) const = default;
    friend auto operator<=>(DateTime a, DateTime b) { return a.Ticks() <=> b.Ticks(); }

    static constexpr int64_t UnixEpoch = 621'355'968'000'000'000;
    static constexpr int64_t TicksPerMs = 10'000, TicksPerSecond = 10'000'000;

private:
    static constexpr uint64_t TickMask = (1ull << 62) - 1;
};

} // namespace engine
