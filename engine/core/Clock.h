#pragma once
#include <cstdint>
#include <functional>

namespace engine {

// Game time stands still while the game is paused or slowed; real time runs on, even while the device sleeps.
enum class Clock : uint8_t { Game, Real };

// A span that names its clock.
struct [[nodiscard]] Time {
    float Seconds = 0;
    Clock On = Clock::Game;
};
inline Time GameSeconds(float seconds) { return {seconds, Clock::Game}; }
inline Time RealSeconds(float seconds) { return {seconds, Clock::Real}; }

// The three clocks of the game. Game and real time move once a frame. UTC is what the device said when the game began,
// the time since then, and a correction: whoever sets the device clock meanwhile neither gains nor loses.
class Clocks {
public:
    static double Now(Clock clock); // seconds since the start
    static float Delta(Clock clock = Clock::Game);
    static uint64_t Frame();
    static void SetTimeScale(float scale);  // of game time
    static void Advance(float realSeconds); // one frame; game time skips what a stall lasted beyond 0.1 s
    static double SinceBoot();              // seconds, read at once; counts system sleep too

    static int64_t UtcNow(); // ms since 1970, corrected
    static int64_t UncorrectedNow();
    static int64_t DeviceNow(); // what the device says now
    static void SetCorrection(int64_t ms);
    // For plays that must repeat. None: the system's.
    static void SetDeviceClock(std::function<int64_t()> msSince1970);
    static void SetBootClock(std::function<double()> secondsSinceBoot);
};

} // namespace engine
