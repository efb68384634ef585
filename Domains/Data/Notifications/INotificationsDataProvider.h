#pragma once
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"

class INotificationsDataProvider {
public:
    virtual ~INotificationsDataProvider() = default;
    virtual const std::vector<NotificationSetting>& NotificationSettings() const = 0; // each type once
    virtual const std::optional<NotificationPromptSetting>& PromptSettings() const = 0;
    virtual const NotificationSetting* GetNotificationWithType(NotificationType type) const = 0; // nullptr if unused
};
