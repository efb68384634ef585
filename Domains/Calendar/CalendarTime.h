#pragma once
#include "Domains/Data/Calendar/CalendarSaveData.h"

// What the current time means for a player's calendar.
ENUM(CalendarTurn,
     Waiting, // today's present is collected
     Today,   // today's present is waiting
     Next,    // a new day has begun, and the streak continues
     Lost)    // the player missed a day: the calendar starts again at day 1

// The days of the calendar change at 12:00 UTC. Four weeks and a last day make a cycle. Times are UTC milliseconds, and
// the next present is waiting from the record's NextDayTimestamp on. A player who visits in the evening, the next
// morning and the evening after that finds only two presents, but hasn't missed a day. So visits decide, not presents.
namespace CalendarTime {
constexpr int32_t DaysInAWeek = 7, Weeks = 4, LastDay = Weeks * DaysInAWeek + 1;

CalendarTurn TurnAt(const CalendarSaveData& record, int64_t now, bool missedADay); // missedADay: since the last present
CalendarTurn BeginDay(CalendarSaveData& record, int64_t now, bool missedADay);     // moves the record to this day
void Collect(CalendarSaveData& record, int64_t now);
void SetDay(CalendarSaveData& record, int day, int64_t now); // for scripts: the calendar next opens on this day
} // namespace CalendarTime
