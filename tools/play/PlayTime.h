#pragma once

// The clocks of a play. In a fast play, they count its steps from a given moment, so that each play is the same.
// Otherwise they follow the device. Scripts can leave the game for a while and set the device clock.
class PlayTime {
public:
    PlayTime(bool fast, int64_t startUtcMs);
    ~PlayTime();
    PlayTime(const PlayTime&) = delete;

    void Away(double seconds) { _away += seconds; } // these seconds pass before the next frame
    void SetClock(double seconds) { _set += int64_t(seconds * 1000); }
    float NextStep(); // real seconds since the last frame
    // From now on, a frame of a fast play lasts that many sixtieths of a second. Plays of many weeks need fewer frames.
    void SetPace(int sixtieths) { _pace = sixtieths; }

    int64_t Device() const; // UTC ms

private:
    double Boot() const;
    bool _fast;
    int64_t _start, _set = 0; // ms
    int64_t _steps = 0;       // how many sixtieths of a second have passed
    int _pace = 1;
    double _away = 0; // how many seconds have passed in the background
    double _last;
};
