#include "Domains/Notifications/NotificationController.h"
#include "Domains/Notifications/NotificationSystem.h"
#include "Domains/Notifications/NotificationsService.h"
#include "Domains/Notifications/TappedReminder.h"

void AddNotifications(Services& services) {
    services.Add<NotificationSystem, INotificationSystem>();
    services.Add<NotificationsService, IRemoteConfigLoader, INotificationsDataProvider>();
    services.Add<NotificationController, INotificationController, ISavedDataLoader<NotificationSavedData>,
                 ISavedDataUpdater>();
    services.Add<TappedReminder>();
}
