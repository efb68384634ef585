#pragma once
#include "Domains/Data/Calendar/CalendarSaveData.h"

// What other features need to know about the calendar.
class ICalendarDataProvider {
public:
    virtual ~ICalendarDataProvider() = default;
    virtual bool CanShowCalendar() const = 0; // whether a present is waiting
    virtual bool IsFirstTime() const = 0;     // whether the calendar was never shown
    virtual bool DidCollectToday() const = 0;
    virtual int32_t TimesCalendarOpened() const = 0;
    virtual DateTime NextDayTime() const = 0; // the start of the next day, in UTC
};
