#include "Domains/Calendar/ClosedCalendar.h"

void AddCalendar(Services& services) { services.Add<ClosedCalendar, ICalendarDataProvider>(); }
