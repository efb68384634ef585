#pragma once
#include <cstdint>
#include <functional>

namespace engine {

// Game time stands still while the game is paused or slowed; real time runs on, even while the device sleeps.
enum class Clock : uint8_t { Game, Real };

// A duration, and the clock that measures it.
struct [[nodiscard]] Time {
    float Seconds = 0;
    Clock On = Clock::Game;
};
inline Time GameSeconds(float seconds) { return {seconds, Clock::Game}; }
inline Time RealSeconds(float seconds) { return {seconds, Clock::Real}; }

// The three clocks of the game. Game and real time move once a frame. UTC is the device's time at the start of the
// game, plus the time since then and a correction. So changing the device clock during the game has no effect.
class Clocks {
public:
    static double Now(Clock clock); // seconds since the start
    static float Delta(Clock clock = Clock::Game);
    static uint64_t Frame();
    static void SetTimeScale(float scale); // sets how fast game time runs
    // Begins the next frame. If the last one took longer than 0.1 s, game time skips the rest.
    static void Advance(float realSeconds);
    static double SinceBoot(); // seconds, including those while the computer sleeps. Moves during a frame, too

    static int64_t UtcNow(); // ms since 1970, with the time server's correction
    static int64_t UncorrectedNow();
    static int64_t DeviceNow(); // ms since 1970 by the device clock, which players can change
    static void SetCorrection(int64_t ms);
    // For scripts that must repeat exactly. An empty function brings back the system's clock.
    static void SetDeviceClock(std::function<int64_t()> msSince1970);
    static void SetBootClock(std::function<double()> secondsSinceBoot);
};

} // namespace engine
