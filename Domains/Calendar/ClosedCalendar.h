#pragma once
#include "Domains/Data/Calendar/ICalendarDataProvider.h"

// Answers until there is a calendar.
class ClosedCalendar : public Service, public ICalendarDataProvider {
public:
    bool CanShowCalendar() const override { return false; }
    bool IsFirstTime() const override { return true; }
    bool DidCollectToday() const override { return false; }
    int32_t TimesCalendarOpened() const override { return 0; }
    DateTime NextDayTime() const override { return {}; }
};
