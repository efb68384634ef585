#pragma once
#include "Domains/Data/Challenge/IDailyChallengeDataProvider.h"
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Notifications/INotificationController.h"
#include "Domains/Data/Notifications/INotificationSystem.h"
#include "Domains/Data/Notifications/INotificationsDataProvider.h"
#include "Domains/Data/Notifications/NotificationSavedData.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"

// Each save plans all reminders again, at most one of each type. If the player ignores a type too often, it pauses for
// some days. Each pause is longer than the last one, until the player taps a reminder of this type.
class NotificationController : public Service,
                               public INotificationController,
                               public ISavedDataLoader<NotificationSavedData>,
                               public ISavedDataUpdater {
public:
    void Start() override;
    void LoadSavedData(NotificationSavedData& record) override;
    void UpdateSavedData() override { SendNotifications(); }
    void Setup() override;
    void SendNotifications() override;
    bool CheckToShowReminder(int32_t nextID) override;

private:
    NotificationSchedules* ScheduleOf(NotificationType type);
    void TakeTap(int32_t notification);
    void ResetNotifications();
    void CountShown(const NotificationSetting& setting);
    void SendNotification(NotificationType type, double seconds, double least);
    double SecondsUntilEnergyIsFull() const;
    double SecondsUntilCasesAreFull() const;

    NotificationSavedData* _notificationSavedData = nullptr;
    Inject<INotificationSystem> _notificationSystem;
    Inject<INotificationsDataProvider> _notificationsDataProvider;
    Inject<ISettingsDataProvider> _settingsDataProvider;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IDailyChallengeDataProvider> _dailyChallengeDataProvider;
};
