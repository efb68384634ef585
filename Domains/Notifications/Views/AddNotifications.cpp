#include "Domains/Notifications/NotificationController.h"
#include "Domains/Notifications/NotificationSystem.h"
#include "Domains/Notifications/NotificationsService.h"

void AddNotifications(Services& services) {
    services.Add<NotificationSystem, INotificationSystem>();
    services.Add<NotificationsService, IRemoteConfigLoader, INotificationsDataProvider>();
    services.Add<NotificationController, INotificationController, ISavedDataLoader<NotificationSavedData>,
                 ISavedDataUpdater>();
}
