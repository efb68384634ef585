#include "Domains/Notifications/NotificationSystem.h"

static bool IsShown(const Reminder& reminder) { return reminder.Due <= Clocks::UncorrectedNow(); }

void NotificationSystem::Tick(float seconds) {
    WriteChanges();
    if ((_sinceLook += seconds) < 0.5f) return;
    _sinceLook = 0;
    CancelDueReminders();
    if (auto tapped = Reminders::TakeTapped()) Tapped(*tapped);
}

// A reminder that falls due during play is cancelled and doesn't count as ignored.
void NotificationSystem::CancelDueReminders() {
    static constexpr int64_t Ahead = 1000; // ms
    int64_t now = Clocks::UncorrectedNow(), before = std::exchange(_lastLook, now);
    if (now - before > 2 * Ahead) return; // the game was in the background
    auto comesDue = [=](auto& reminder) { return reminder.Due > before && reminder.Due <= now + Ahead; };
    _changed |= std::erase_if(_reminders, comesDue) > 0;
}

void NotificationSystem::ResetAllDisplayedNotifications() { _changed |= std::erase_if(_reminders, IsShown) > 0; }
void NotificationSystem::ResetAllScheduledNotifications() {
    _changed |= std::erase_if(_reminders, std::not_fn(IsShown)) > 0;
}

void NotificationSystem::ScheduleNotification(const std::string& title, const std::string& text, uint32_t delaySeconds,
                                              NotificationType type) {
    std::erase_if(_reminders, [&](auto& other) { return other.Id == int32_t(type); });
    int64_t due = Reminders::MoveToDaytime(Clocks::UncorrectedNow() + int64_t(delaySeconds) * 1000);
    _reminders.push_back({int32_t(type), title, text, due});
    _changed = true;
}

NotificationStatus NotificationSystem::GetNotificationStatus(NotificationType type) const {
    auto reminder = std::ranges::find(_reminders, int32_t(type), &Reminder::Id);
    if (reminder == _reminders.end()) return NotificationStatus::Unknown;
    return IsShown(*reminder) ? NotificationStatus::Delivered : NotificationStatus::Scheduled;
}

void NotificationSystem::WriteChanges() {
    if (std::exchange(_changed, false)) Reminders::Write(_reminders);
}
