#include "Domains/Notifications/NotificationController.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Notifications/NotificationPrompt.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "NotificationController";
static constexpr int64_t OneDay = 86'400'000; // ms

void NotificationController::Start() {
    BoardObserver::AddListener<BoardEvent::BoardSetup>(this, &NotificationController::Setup);
    Listen(_notificationSystem->Tapped, &NotificationController::TakeTap);
}

// ---- the record

void NotificationController::LoadSavedData(NotificationSavedData& record) {
    _notificationSavedData = &record;
    for (auto& setting : _notificationsDataProvider->NotificationSettings()) // new versions add types
        if (!ScheduleOf(setting.Id)) record.NotificationSchedules.push_back({.ID = int32_t(setting.Id)});
    auto intent = _notificationSystem->GetLastNotificationIntentData(); // the game may have been opened by a reminder
    if (!intent.empty()) TakeTap(std::atoi(intent.c_str()));
}

NotificationSchedules* NotificationController::ScheduleOf(NotificationType type) {
    if (!_notificationSavedData) return nullptr; // a tap may come before the saved game is loaded
    auto& schedules = _notificationSavedData->NotificationSchedules;
    auto found = std::ranges::find(schedules, int32_t(type), &NotificationSchedules::ID);
    return found == schedules.end() ? nullptr : &*found;
}

// Everything that the tapped message announced no longer counts as ignored.
void NotificationController::TakeTap(int32_t notification) {
    LogGameEvent("notification_received", {{"notification_id", std::to_string(notification)}});
    for (int32_t announced : _notificationSystem->TakeMessage(notification))
        if (auto* schedule = ScheduleOf(NotificationType(announced))) *schedule = {.ID = announced};
}

// ---- planning

void NotificationController::Setup() {
    if (!_notificationSystem->PermissionGranted()) return;
    _notificationSystem->RegisterNotificationChannel();
    ResetNotifications();
}

void NotificationController::ResetNotifications() {
    for (auto& setting : _notificationsDataProvider->NotificationSettings())
        if (_notificationSystem->GetNotificationStatus(setting.Id) == NotificationStatus::Delivered)
            CountShown(setting);
    _notificationSystem->ResetAllNotifications();
}

void NotificationController::CountShown(const NotificationSetting& setting) {
    auto* schedule = ScheduleOf(setting.Id);
    if (!schedule || setting.LifeTimeCap < 1 || !setting.RefreshDays) return;
    if (++schedule->TimesSent < setting.LifeTimeCap) return;
    schedule->TimesSent = 0;
    int64_t rest = OneDay * setting.RefreshDays * ++schedule->FullCyclesIgnored;
    schedule->NextResetTime = DateTime::FromUnixMs(TimeUtils::GetCurrentUtcTimestampMillis() + rest);
}

static double SecondsUntil(int64_t timestamp) { return TimeUtils::GetSecondsBetweenTimestampAndUtcNow(timestamp); }

void NotificationController::SendNotifications() {
    static constexpr double Least = 120, LeastForEnergy = 301; // seconds; a shorter wait isn't worth a reminder
    if (!_notificationSavedData || !_settingsDataProvider->NotificationsOn()) return;
    ResetNotifications();
    SendNotification(NotificationType::RewardCalendar, SecondsUntil(TimeUtils::GetNextUtc12AtNoonTimestamp()), 0);
    SendNotification(NotificationType::FullEnergy, SecondsUntilEnergyIsFull(), LeastForEnergy);
    SendNotification(NotificationType::FullCases, SecondsUntilCasesAreFull(), Least);
    auto* challenge = _dailyChallengeDataProvider->GetCurrentDailyChallenge();
    if (!challenge) return;
    double left = SecondsUntil(challenge->ExpiryTimestamp);
    SendNotification(NotificationType::DailyChallengeStart, left, Least);
    auto* ending = _notificationsDataProvider->GetNotificationWithType(NotificationType::DailyChallengeOutOfTime);
    if (ending && ending->OutOfTimeHours && challenge->State != ChallengeState::Claimed)
        SendNotification(ending->Id, left - 3600. * ending->OutOfTimeHours, Least);
}

double NotificationController::SecondsUntilEnergyIsFull() const {
    constexpr auto energy = CurrencyType::Energy;
    if (_currencyDataProvider->IsCurrencyAtMaxValue(energy)) return 0;
    auto missing =
        _currencyDataProvider->GetCurrencyMaxValue(energy) - _currencyDataProvider->GetCurrencyAmount(energy);
    double charges = std::ceil(missing / double(_currencyDataProvider->GetCurrencyAmountPerCharge(energy)));
    return _currencyDataProvider->GetCurrencyChargeSeconds(energy) * charges;
}

double NotificationController::SecondsUntilCasesAreFull() const {
    double last = 0;
    for (auto& item : _gridDataProvider->GetGridItems<CaseGridItem>())
        if (item->CurrentStatus() == ItemCaseChargingStatus::OutOfItems)
            last = std::max(last, SecondsUntil(item->RoundEndTimestamp()));
    return last;
}

void NotificationController::SendNotification(NotificationType type, double seconds, double least) {
    auto* setting = _notificationsDataProvider->GetNotificationWithType(type);
    auto* schedule = ScheduleOf(type);
    if (!setting || !schedule || std::floor(seconds) < least) return;
    double rest = SecondsUntil(schedule->NextResetTime.UnixMs());
    if (rest > 0)
        return LogInfo(
            Format("Notification %s is ignored for %.2f days", setting->Name.c_str(), rest / TimeUtils::SecondsInADay),
            LogTag);
    LogInfo(Format("Notification %s is scheduled to be in %ds", setting->Name.c_str(), int(seconds)), LogTag);
    _notificationSystem->ScheduleNotification(setting->Title, setting->Text, uint32_t(seconds), type);
}

// ---- asking for permission

bool NotificationController::CheckToShowReminder(int32_t nextID) {
    auto& prompt = _notificationsDataProvider->PromptSettings();
    if (_settingsDataProvider->NotificationsOn() || !prompt) return false;
    int32_t again = NotificationPrompt::LastTimeRefused() +
                    NotificationPrompt::TimesRefused() * prompt->PromptRewardCalendarFrequency;
    if (nextID != prompt->PromptRewardCalendar && nextID != again) return false;
    static constexpr int32_t Sooner = 5; // the next question comes this many openings earlier
    if (nextID != 1) NotificationPrompt::SetLastTimeRefused(nextID - Sooner);
    return true;
}
