#pragma once

// The clocks of a play. A fast one counts its own steps and begins at a given moment, so that it repeats; any other
// follows the device. Scripts can send the player away for a while and set the device clock.
class PlayTime {
public:
    PlayTime(bool fast, int64_t startUtcMs);
    ~PlayTime();
    PlayTime(const PlayTime&) = delete;

    void Away(double seconds) { _away += seconds; } // before the next frame
    void SetClock(double seconds) { _set += int64_t(seconds * 1000); }
    float NextStep(); // real seconds since the frame before
    // Whoever plays for weeks looks less often: from now on a frame of a fast play lasts so many sixtieths of a second.
    void SetPace(int sixtieths) { _pace = sixtieths; }

    int64_t Device() const; // UTC ms

private:
    double Boot() const;
    bool _fast;
    int64_t _start, _set = 0; // ms
    int64_t _steps = 0;       // sixtieths of a second
    int _pace = 1;
    double _away = 0; // seconds
    double _last;
};
