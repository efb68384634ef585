#pragma once
#include "tools/play/Machine.h"

struct CalendarPayment;
struct ItemConfig;

// Measures weeks of play, in the figures that the game's values are tuned by.
class WeeksDiary : public Owner {
public:
    WeeksDiary();
    int Day() const;                             // from 1
    void Look();                                 // called in each frame
    void EndVisit(double wished, double missed); // seconds that the player wanted to play, and couldn't
    // lastOrder: the day of the last order. gems: unspent in the fourth week. crowded: percentage of that week's play
    // with fewer than four free cells. wished and missed: minutes per visit. sketches: drawn. inVain: percentage of the
    // calendar's things that were of no use
    void Tell(PlayStatistics& figures) const;

private:
    void OnPresents(const CalendarPayment& payment);
    void JudgePresents();
    bool IsFourthWeek() const { return Day() > 21 && Day() <= 28; }

    int64_t _began = Clocks::UtcNow();
    int _visits = 0, _lastOrder = 0; // the day on which the last order was served; 0: not yet
    double _wished = 0, _missed = 0;
    double _onBoard = 0, _crowded = 0; // seconds of the fourth week
    int64_t _gems = 0;                 // the gems at the end of each visit in the fourth week, added up
    int _gemCounts = 0;

    std::vector<const ItemConfig*> _presents; // the latest presents from the calendar
    int _allPresents = 0, _vainPresents = 0;
    bool _hasEnergy = false;   // the bar was full when these presents arrived
    bool _lackedCases = false; // whether a case was missing since then
};
