#include "engine/core/Clock.h"
#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>

namespace engine {

static constexpr float longestGameStep = 0.1f;

static double now[2];
static float delta[2];
static float timeScale = 1;
static uint64_t frame;
static std::atomic<int64_t> correction;
static std::function<int64_t()> deviceClock;
static std::function<double()> bootClock;

double Clocks::Now(Clock clock) { return now[int(clock)]; }
float Clocks::Delta(Clock clock) { return delta[int(clock)]; }
uint64_t Clocks::Frame() { return frame; }
void Clocks::SetTimeScale(float scale) { timeScale = scale; }

void Clocks::Advance(float realSeconds) {
    ++frame;
    delta[int(Clock::Real)] = realSeconds;
    delta[int(Clock::Game)] = std::min(realSeconds, longestGameStep) * timeScale;
    for (int i : {0, 1}) now[i] += double(delta[i]);
}

double Clocks::SinceBoot() {
    if (bootClock) return bootClock();
    timespec t;
    clock_gettime(CLOCK_BOOTTIME, &t);
    return double(t.tv_sec) + double(t.tv_nsec) * 1e-9;
}

static std::atomic<int64_t> booted; // when the device started, in ms since 1970 by its clock. 0: not known yet

int64_t Clocks::UncorrectedNow() {
    auto sinceBoot = int64_t(SinceBoot() * 1000);
    int64_t unknown = 0;
    if (booted == 0) booted.compare_exchange_strong(unknown, DeviceNow() - sinceBoot);
    return booted + sinceBoot;
}
int64_t Clocks::UtcNow() { return UncorrectedNow() + correction; }
int64_t Clocks::DeviceNow() {
    if (deviceClock) return deviceClock();
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}
void Clocks::SetCorrection(int64_t ms) { correction = ms; }
void Clocks::SetDeviceClock(std::function<int64_t()> source) {
    deviceClock = std::move(source);
    booted = 0;
}
void Clocks::SetBootClock(std::function<double()> source) {
    bootClock = std::move(source);
    booted = 0;
}

} // namespace engine
