/*
 * Turns a growing count of received bytes into a speed: a smoothed one for each report, and an
 * average since the tracker was made.
 */
#pragma once

// Measures bytes a second, smoothed so that players can read them.
class DownloadSpeedTracker {
public:
    float UpdateProgress(int64_t bytes) {
        double now = Clocks::SinceBoot(), elapsed = now - _lastUpdate;
        // The mark stays where it is here, so bytes skipped now count in the next measurement.
        if (elapsed < 0.1 || bytes <= _lastBytes) return _speed;
        float speed = float(double(bytes - _lastBytes) / elapsed);
        _lastUpdate = now, _lastBytes = bytes;
        // A first speed of 1000 followed by a measured 2000 gives 700 + 600 = 1300.
        return _speed = _speed > 0 ? _speed * 0.7f + speed * 0.3f : speed;
    }
    float GetAverageSpeed(int64_t bytes) const {
        double elapsed = Clocks::SinceBoot() - _start;
        return elapsed > 0 ? float(double(bytes) / elapsed) : 0;
    }

private:
    double _start = Clocks::SinceBoot(), _lastUpdate = _start; // seconds
    int64_t _lastBytes = 0;
    float _speed = 0;
};
