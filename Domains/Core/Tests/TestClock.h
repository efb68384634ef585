#pragma once

// A clock that tests set. It can also jump, as when a time server answers.
struct TestClock {
    int64_t Now = 1'767'603'600'000; // 2026-01-05 09:00 UTC
    TestClock() {
        Clocks::SetBootClock([] { return 0.0; });
        Set(Now);
    }
    ~TestClock() {
        Clocks::SetBootClock({});
        Clocks::SetDeviceClock({});
    }
    void Pass(double seconds) { Set(Now + int64_t(seconds * 1000)); }
    void Set(int64_t now) {
        Now = now;
        Clocks::SetDeviceClock([now] { return now; });
    }
};
