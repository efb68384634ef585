#pragma once

// The game's clock in the tests' hands: minutes pass at once, and the device clock can be set back.
struct TestClock {
    int64_t Now = 1'767'603'600'000; // 2026-01-05 09:00 UTC
    TestClock() {
        Clocks::SetDeviceClock([this] { return Now; });
    }
    ~TestClock() { Clocks::SetDeviceClock({}); }
    void Pass(double seconds) { Now += int64_t(seconds * 1000); }
};
