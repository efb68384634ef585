#include "Domains/Calendar/CalendarTime.h"

using namespace CalendarTime;

namespace {
constexpr int64_t Day = 86'400'000;

int64_t NoonAfter(int64_t moment) { return (moment + Day / 2) / Day * Day + Day / 2; }

// Players can't collect a present twice by changing the clock.
bool IsCollected(const CalendarSaveData& record, int64_t now) {
    return record.CollectedToday &&
           (record.NextDayTimestamp > now || NoonAfter(record.LastCollectedTimestamp) == NoonAfter(now));
}

void Advance(CalendarSaveData& record) {
    if (++record.CurrentDay > LastDay) record.CurrentDay = 2; // the last day was also the first day of this cycle
    if (++record.DayOfTheWeek <= DaysInAWeek) return;
    record.DayOfTheWeek = 1;
    record.CurrentWeek = record.CurrentWeek % Weeks + 1;
}

void Restart(CalendarSaveData& record) {
    record.CurrentDay = record.DayOfTheWeek = record.CurrentWeek = 1;
    record.GetWeeklyTomorrow = false;
}
} // namespace

CalendarTurn CalendarTime::TurnAt(const CalendarSaveData& record, int64_t now, bool missedADay) {
    if (IsCollected(record, now)) return CalendarTurn::Waiting;
    if (record.NextDayTimestamp <= 0 || record.NextDayTimestamp > now) return CalendarTurn::Today;
    bool hasStreak = record.CollectedToday || record.CurrentDay > 1;
    if (hasStreak && missedADay) return CalendarTurn::Lost;
    return record.CollectedToday ? CalendarTurn::Next : CalendarTurn::Today;
}

CalendarTurn CalendarTime::BeginDay(CalendarSaveData& record, int64_t now, bool missedADay) {
    auto turn = TurnAt(record, now, missedADay);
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
    record.LastCollectedTimestamp = now - Day;
    record.NextDayTimestamp = NoonAfter(now) - Day;
}
