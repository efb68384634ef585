#pragma once
#include "Domains/Data/Calendar/CalendarSaveData.h"

// What a moment means for a player's calendar.
ENUM(CalendarTurn,
     Waiting, // today's present is collected
     Today,   // today's present waits
     Next,    // a new day has begun, the streak goes on
     Lost)    // a day was missed: all begins anew

// The days of the calendar: they turn over at 12:00 UTC, four weeks and a last day make a cycle. Moments are UTC
// milliseconds; from the record's NextDayTimestamp on the next present waits. Who came in the evening, the next morning
// and the evening after found a present only twice, and yet missed no day: so his visits tell, not his presents.
namespace CalendarTime {
constexpr int32_t DaysInAWeek = 7, Weeks = 4, LastDay = Weeks * DaysInAWeek + 1;

CalendarTurn TurnAt(const CalendarSaveData& record, int64_t now, bool missedADay); // since the last present
CalendarTurn BeginDay(CalendarSaveData& record, int64_t now, bool missedADay);     // moves the record on to this day
void Collect(CalendarSaveData& record, int64_t now);
void SetDay(CalendarSaveData& record, int day, int64_t now); // for trying things out: the next opening begins this day
} // namespace CalendarTime
