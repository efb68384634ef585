#pragma once
#include "Domains/Data/Calendar/CalendarSaveData.h"

// The calendar of daily gifts as others see it.
class ICalendarDataProvider {
public:
    virtual ~ICalendarDataProvider() = default;
    virtual bool CanShowCalendar() const = 0; // a day's gift waits
    virtual bool IsFirstTime() const = 0;     // it was never shown
    virtual bool DidCollectToday() const = 0;
    virtual int32_t TimesCalendarOpened() const = 0;
    virtual DateTime NextDayTime() const = 0; // UTC
};
