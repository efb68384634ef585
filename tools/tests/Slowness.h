#pragma once
#include <algorithm>
#include <ctime>
#include <map>
#include <string>
#include <vector>

// How much longer this machine takes right now than the quiet one on which the limits of the speed tests were set: 2 is
// twice as long. Tests divide the times that they measure by it, so that their limits hold on every machine. It times a
// small piece of work like the game's own, which makes objects and finds them again.
inline double Slowness() {
    constexpr double quietMilliseconds = 1.7;
    auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
    };
    double best = 1e9;
    for (int attempt = 0; attempt < 20; ++attempt) {
        double start = now();
        std::map<std::string, std::vector<int>> things;
        for (int i = 0; i < 4000; ++i) things["thing " + std::to_string(i * 7919 % 4000)].assign(50, i);
        for (int i = 0; i < 4000; ++i) things["thing " + std::to_string(i)].push_back(i);
        best = std::min(best, now() - start);
    }
    return best / quietMilliseconds;
}
