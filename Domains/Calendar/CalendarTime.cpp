#include "Domains/Calendar/CalendarTime.h"

namespace {
constexpr int64_t Day = 86'400'000;
constexpr int DaysInAWeek = 7, Weeks = 4, LastDay = 29;

int64_t NoonAfter(int64_t moment) { return (moment + Day / 2) / Day * Day + Day / 2; }

// Two days without present or visit. Dates would not do: an evening or a morning has another one elsewhere in the
// world.
bool MissedADay(const CalendarSaveData& record, int64_t now, int64_t lastVisit) {
    return now - std::max(record.LastCollectedTimestamp, lastVisit) >= 2 * Day;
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

CalendarTurn CalendarTime::TurnAt(const CalendarSaveData& record, int64_t now, int64_t lastVisit) {
    int64_t left = record.NextDayTimestamp - now;
    if (record.NextDayTimestamp <= 0) return CalendarTurn::Today;
    if (left > 0) return record.CollectedToday || left > Day ? CalendarTurn::Waiting : CalendarTurn::Today;
    bool hasStreak = record.CollectedToday || record.CurrentDay > 1;
    if (hasStreak && MissedADay(record, now, lastVisit)) return CalendarTurn::Lost;
    return record.CollectedToday ? CalendarTurn::Next : CalendarTurn::Today;
}

CalendarTurn CalendarTime::BeginDay(CalendarSaveData& record, int64_t now, int64_t lastVisit) {
    auto turn = TurnAt(record, now, lastVisit);
    if (turn == CalendarTurn::Waiting || record.NextDayTimestamp > now) return turn;
    if (turn == CalendarTurn::Next) Advance(record);
    if (turn == CalendarTurn::Lost) Restart(record);
    record.CollectedToday = false;
    record.NextDayTimestamp = NoonAfter(now);
    return turn;
}

void CalendarTime::Collect(CalendarSaveData& record, int64_t now) {
    if (record.DayOfTheWeek == DaysInAWeek) record.GetWeeklyTomorrow = true;
    record.CollectedToday = true;
    record.LastCollectedTimestamp = now;
    record.NextDayTimestamp = NoonAfter(now);
}

void CalendarTime::SetDay(CalendarSaveData& record, int day, int64_t now) {
    day = std::clamp(day, 1, LastDay);
    record.CurrentDay = day - 1;
    record.CurrentWeek = (day - 2) / DaysInAWeek + 1;
    record.DayOfTheWeek = (day - 2) % DaysInAWeek + 1;
    record.GetWeeklyTomorrow = record.DayOfTheWeek == DaysInAWeek;
    record.CollectedToday = true;
    record.LastCollectedTimestamp = now;
    record.NextDayTimestamp = NoonAfter(now) - Day;
}
