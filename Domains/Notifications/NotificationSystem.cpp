#include "Domains/Notifications/NotificationSystem.h"

static bool IsShown(const Reminder& reminder) { return reminder.Due <= Clocks::UncorrectedNow(); }

void NotificationSystem::Tick(float) {
    static constexpr int64_t Pause = 500; // ms. After a return to the game, a tap is found before the next save
    WriteChanges();
    if (std::abs(Clocks::UncorrectedNow() - _lastLook) < Pause) return;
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

std::vector<int32_t> NotificationSystem::TakeMessage(int32_t reminder) {
    std::vector<int32_t> taken = {reminder};
    auto tapped = std::ranges::find(_reminders, reminder, &Reminder::Id);
    if (tapped == _reminders.end() || !IsShown(*tapped)) return taken;
    std::erase_if(_reminders, [&, due = tapped->Due](auto& other) {
        bool shared = IsShown(other) && std::abs(other.Due - due) <= Reminders::Together;
        if (shared && other.Id != reminder) taken.push_back(other.Id);
        return shared;
    });
    _changed = true;
    return taken;
}

void NotificationSystem::WriteChanges() {
    if (std::exchange(_changed, false)) Reminders::Write(_reminders);
}
