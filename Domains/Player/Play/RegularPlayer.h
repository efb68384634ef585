#pragma once
#include "Domains/Player/Play/WeeksDiary.h"

ENUM(Buying, Never, Once, Often)

// A simulated player with regular visits, played by the machine. Each visit has its hour and length, and ends earlier
// if nothing is left to do.
class RegularPlayer {
public:
    struct Kind {
        std::string Name;
        std::vector<int> Hours; // the hours of the daily visits
        int LeastMinutes, MostMinutes;
    };
    RegularPlayer(const Kind& kind, int days, ::Buying buying);

    static RegularPlayer* Playing(); // null if the machine plays without visits
    const ::Buying Buying;           // how often this player pays
    WeeksDiary Diary;
    int Day() const { return Diary.Day(); } // from 1

    bool HasStayedLongEnough() const { return SecondsLeft() <= 0; }
    void Leave(MachineHand& hand);          // leaves the game until the next visit
    bool IsDone() const { return _isDone; } // whether no orders or no days are left

private:
    double SecondsLeft() const { return _came + _wish - Clocks::SinceBoot(); }
    void Come();

    const Kind& _kind;
    int _days;
    Random _random;
    double _came = 0, _wish = 0; // seconds
    bool _isDone = false;
};
