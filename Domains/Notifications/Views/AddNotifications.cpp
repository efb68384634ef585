#include "Domains/Notifications/ClosedNotifications.h"

void AddNotifications(Services& services) { services.Add<ClosedNotifications, INotificationSystem>(); }
