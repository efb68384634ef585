/*
 * Registers the calendar's data, presents and service, most of them with the interfaces they
 * serve.
 */
#include "Domains/Calendar/CalendarPresents.h"
#include "Domains/Calendar/CalendarService.h"

void AddCalendar(Services& services) {
    services.Add<CalendarDataProvider, ICalendarDataProvider, ISavedDataLoader<CalendarSaveData>>();
    services.Add<CalendarPresents>();
    services.Add<CalendarService, IRemoteConfigLoader>();
}
