#include "tools/play/PlayTime.h"
#include <chrono>

static int64_t SystemNow() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}
static double SystemBoot() {
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

PlayTime::PlayTime(bool fast, int64_t startUtcMs) : _fast(fast), _start(startUtcMs), _last(Boot()) {
    if (!fast && startUtcMs) _set = startUtcMs - SystemNow();
    Clocks::SetDeviceClock([this] { return Device(); });
    Clocks::SetBootClock([this] { return Boot(); });
}

PlayTime::~PlayTime() {
    Clocks::SetDeviceClock({});
    Clocks::SetBootClock({});
}

int64_t PlayTime::Device() const {
    return _set + (_fast ? _start + int64_t(Boot() * 1000) : SystemNow() + int64_t(_away * 1000));
}

double PlayTime::Boot() const { return _away + (_fast ? double(_steps) / 60 : SystemBoot()); }

float PlayTime::NextStep() {
    _steps += _pace;
    double now = Boot();
    return float(now - std::exchange(_last, now));
}
