#pragma once
#include "tools/play/Machine.h"

struct CalendarPayment;
struct ItemConfig;

// What weeks of play are like for a player, in the figures that the game's values are turned by.
class WeeksDiary : public Owner {
public:
    WeeksDiary();
    int Day() const;                             // from 1
    void Look();                                 // in each frame
    void EndVisit(double wished, double missed); // seconds that he wanted to play, and could not
    // lastOrder is its day. gems: held in the fourth week. crowded: percentage of that week's play with fewer than four
    // free cells. wished and missed: minutes of a visit. sketches: drawn. inVain: percentage of the calendar's things
    void Tell(PlayStatistics& figures) const;

private:
    void OnPresents(const CalendarPayment& payment);
    void JudgePresents();
    bool IsFourthWeek() const { return Day() > 21 && Day() <= 28; }

    int64_t _began = Clocks::UtcNow();
    int _visits = 0, _lastOrder = 0; // the day of the last one; 0: some are left
    double _wished = 0, _missed = 0;
    double _onBoard = 0, _crowded = 0; // seconds of the fourth week
    int64_t _gems = 0;                 // that he left with in the fourth week, all visits together
    int _gemCounts = 0;

    std::vector<const ItemConfig*> _presents; // the calendar's last ones
    int _allPresents = 0, _vainPresents = 0;
    bool _hasEnergy = false;   // more than enough when they came
    bool _lackedCases = false; // since then
};
