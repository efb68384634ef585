#include "app/Services.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/TimerService.h"

void AddServices(Services& services) {
    // Core: the application's life and the time
    services.Add<ApplicationLifeCycleService, IApplicationLifeCycleService, IApplicationNotifications>();
    services.Add<TimerService, ITimerService, ITimerFactory>();
}
