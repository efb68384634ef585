#include "Domains/Calendar/CalendarTime.h"

namespace {
constexpr int64_t Day = 86'400'000;
constexpr int DaysInAWeek = 7, Weeks = 4, LastDay = 29;

int64_t NoonOfDate(int64_t moment) { return moment / Day * Day + Day / 2; }
int64_t NoonAfter(int64_t moment) {
    int64_t noon = NoonOfDate(moment);
    return noon > moment ? noon : noon + Day;
}

void Advance(CalendarSaveData& record) {
    if (++record.CurrentDay > LastDay) record.CurrentDay = 2; // the last day was the first one of this cycle
    if (++record.DayOfTheWeek <= DaysInAWeek) return;
    record.DayOfTheWeek = 1;
    record.CurrentWeek = record.CurrentWeek % Weeks + 1;
}

void Restart(CalendarSaveData& record) {
    record.CurrentDay = record.DayOfTheWeek = record.CurrentWeek = 1;
    record.GetWeeklyTomorrow = false;
}
} // namespace

CalendarTurn CalendarTime::TurnAt(const CalendarSaveData& record, int64_t now) {
    int64_t left = record.NextDayTimestamp - now;
    if (record.NextDayTimestamp <= 0) return CalendarTurn::Today;
    if (left > 0) return record.CollectedToday || left > Day ? CalendarTurn::Waiting : CalendarTurn::Today;
    return record.CollectedToday && -left < Day ? CalendarTurn::Next : CalendarTurn::Lost;
}

CalendarTurn CalendarTime::BeginDay(CalendarSaveData& record, int64_t now) {
    auto turn = TurnAt(record, now);
    if (turn == CalendarTurn::Waiting || (turn == CalendarTurn::Today && record.NextDayTimestamp > 0)) return turn;
    if (turn == CalendarTurn::Next) Advance(record);
    if (turn == CalendarTurn::Lost) Restart(record);
    record.CollectedToday = false;
    record.NextDayTimestamp = NoonAfter(now);
    return turn;
}

// Whoever collects in the morning has until the noon after the next one to come back.
void CalendarTime::Collect(CalendarSaveData& record, int64_t now) {
    if (record.DayOfTheWeek == DaysInAWeek) record.GetWeeklyTomorrow = true;
    record.CollectedToday = true;
    record.LastCollectedTimestamp = now;
    record.NextDayTimestamp = NoonOfDate(now) + Day;
}

void CalendarTime::SetDay(CalendarSaveData& record, int day, int64_t now) {
    day = std::clamp(day, 1, LastDay);
    record.CurrentDay = day - 1;
    record.CurrentWeek = (day - 2) / DaysInAWeek + 1;
    record.DayOfTheWeek = (day - 2) % DaysInAWeek + 1;
    record.GetWeeklyTomorrow = record.DayOfTheWeek == DaysInAWeek;
    record.CollectedToday = true;
    record.NextDayTimestamp = NoonAfter(now) - Day;
}
