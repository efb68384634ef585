#pragma once
#include "Domains/Player/Play/WeeksDiary.h"

ENUM(Buying, Never, Once, Often)

// Somebody who comes and goes as people do while the machine plays for him: he has his hours and his time, and leaves
// earlier when there is nothing more to do.
class RegularPlayer {
public:
    struct Kind {
        std::string Name;
        std::vector<int> Hours; // at which he comes, each day
        int LeastMinutes, MostMinutes;
    };
    RegularPlayer(const Kind& kind, int days, ::Buying buying);

    static RegularPlayer* Playing(); // null: nobody in particular plays
    const ::Buying Buying;           // with money
    WeeksDiary Diary;
    int Day() const { return Diary.Day(); } // from 1

    bool HasStayedLongEnough() const { return SecondsLeft() <= 0; }
    void Leave(MachineHand& hand);          // until his next hour
    bool IsDone() const { return _isDone; } // no orders are left, or his days are over

private:
    double SecondsLeft() const { return _came + _wish - Clocks::SinceBoot(); }
    void Come();

    const Kind& _kind;
    int _days;
    Random _random;
    double _came = 0, _wish = 0; // seconds
    bool _isDone = false;
};
