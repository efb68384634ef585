#pragma once
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Notifications/INotificationsDataProvider.h"

// Reads the texts of the reminders and how often they are sent.
class NotificationsService : public Service,
                             public SheetLoader<NotificationConfigurationParser>,
                             public INotificationsDataProvider {
public:
    const std::vector<NotificationSetting>& NotificationSettings() const override { return _config.Notifications; }
    const std::optional<NotificationPromptSetting>& PromptSettings() const override { return _config.PromptSettings; }
    const NotificationSetting* GetNotificationWithType(NotificationType type) const override {
        return FindBy(_config.Notifications, &NotificationSetting::Id, type);
    }

private:
    void TakeConfiguration(NotificationsConfiguration configuration, const IRemoteConfiguration*) override {
        _config = std::move(configuration);
        ConfigurationParsingUtils::DropRepeated(_config.Notifications, &NotificationSetting::Id);
    }
    NotificationsConfiguration _config;
};
