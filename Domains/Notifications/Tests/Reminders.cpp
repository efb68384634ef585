#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Notifications/NotificationPrompt.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Notifications/NotificationController.h"
#include "Domains/Notifications/NotificationSystem.h"
#include "Domains/Notifications/NotificationsService.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/TestFolder.h"

namespace {

using enum NotificationType;

// A phone that shows reminders, and a game with something to wait for in each feature.
struct Phone : BoardRules, INotificationSystem, ISettingsDataProvider, IDailyChallengeDataProvider {
    struct Planned {
        int64_t Due;
        std::string Title;
    };
    TestFolder Folder;
    Services Mine;
    LogCatcher Log;
    std::map<NotificationType, Planned> Shown; // all reminders that are shown or planned
    std::string Intent;
    bool On = true;
    uint32_t ChargeSeconds = 120, AmountPerCharge = 1;
    DailyChallengeSaveState Challenge{.Id = 1};
    NotificationSavedData Record;
    NotificationsService& Texts = Mine.Add<NotificationsService, INotificationsDataProvider>();
    NotificationController& Controller = Mine.Add<NotificationController>();

    Phone() {
        Mine.Offer<INotificationSystem, ISettingsDataProvider, IDailyChallengeDataProvider>(*this);
        Mine.Start();
        Challenge.ExpiryTimestamp = Now + 36 * 3'600'000;
        Texts.Load({.Notifications = {{RewardCalendar, "", "present"},
                                      {FullEnergy, "", "energy", "", 2, 3},
                                      {FullCases, "", "cases"},
                                      {DailyChallengeStart, "", "new task"},
                                      {DailyChallengeOutOfTime, "", "last chance", "", 0, 0, 18}},
                    .PromptSettings = NotificationPromptSetting{3, 7, 10}});
        Controller.LoadSavedData(Record);
    }

    bool PermissionGranted() const override { return true; }
    void RequestPermission(std::function<void(bool)>) override {}
    void RegisterNotificationChannel() override {}
    void ResetAllDisplayedNotifications() override {
        std::erase_if(Shown, [&](auto& n) { return n.second.Due <= Now; });
    }
    void ResetAllScheduledNotifications() override {
        std::erase_if(Shown, [&](auto& n) { return n.second.Due > Now; });
    }
    void ScheduleNotification(const std::string& title, const std::string&, uint32_t seconds,
                              NotificationType type) override {
        Shown[type] = {Now + int64_t(seconds) * 1000, title};
    }
    NotificationStatus GetNotificationStatus(NotificationType type) const override {
        if (!Shown.contains(type)) return NotificationStatus::Unknown;
        return Shown.at(type).Due <= Now ? NotificationStatus::Delivered : NotificationStatus::Scheduled;
    }
    std::vector<int32_t> TakeMessage(int32_t notification) override { return {notification}; }
    std::string GetLastNotificationIntentData() const override { return Intent; }

    bool NotificationsOn() const override { return On; }
    bool MusicOn() const override { return true; }
    bool SoundOn() const override { return true; }
    bool HintsOn() const override { return true; }
    void ToggleSetting(SettingType, bool) override {}
    uint32_t GetCurrencyChargeSeconds(CurrencyType) const override { return ChargeSeconds; }
    uint32_t GetCurrencyAmountPerCharge(CurrencyType) const override { return AmountPerCharge; }
    bool IsDailyChallengeEnabled() const override { return true; }
    int32_t ChallengeCount() const override { return 1; }
    DailyChallengeSaveData* ChallengeData() override { return nullptr; }
    DailyChallengeSaveState* GetCurrentDailyChallenge() override { return &Challenge; }
    const ChallengeConfig* GetChallengeConfig(int32_t) const override { return nullptr; }
    std::vector<ChallengeOptionSetting> GetChallengeOptions(int32_t) const override { return {}; }

    double HoursUntil(NotificationType type) const {
        return Shown.contains(type) ? double(Shown.at(type).Due - Now) / 3'600'000 : 0;
    }
};

} // namespace

TEST_CASE_FIXTURE(Phone, "each save plans one reminder for everything that the player is waiting for") {
    auto& closet = dynamic_cast<CaseGridItem&>(*Put(1304, {0, 0}));
    closet.HandleFirstSpawn();
    closet.MarkAsEmpty();
    Controller.SendNotifications();
    CHECK(HoursUntil(RewardCalendar) == 3); // it is nine, and the day changes at noon UTC
    CHECK(HoursUntil(FullEnergy) == doctest::Approx(96 * 120 / 3600.));
    CHECK(HoursUntil(FullCases) > 0);
    CHECK(HoursUntil(DailyChallengeStart) == 36);
    CHECK(HoursUntil(DailyChallengeOutOfTime) == 18);

    AmountPerCharge = 5; // 20 charges bring 96
    Controller.SendNotifications();
    CHECK(HoursUntil(FullEnergy) == doctest::Approx(20 * 120 / 3600.));
    AmountPerCharge = 1;

    Gems = 98; // 240 seconds aren't worth a reminder
    Challenge.ExpiryTimestamp = Now + 3'600'000;
    Controller.SendNotifications();
    CHECK(HoursUntil(FullEnergy) == 0);
    CHECK(HoursUntil(DailyChallengeOutOfTime) == 0);

    Controller.Setup();
    CHECK(Shown.empty());
    On = false;
    Controller.SendNotifications();
    CHECK(Shown.empty());
}

TEST_CASE_FIXTURE(Phone, "the pauses of an ignored reminder get longer until one is tapped") {
    auto ignore = [&](int times) { // once a day
        for (int i = 0; i < times; ++i) {
            for (int saves = 0; saves < 5; ++saves) Controller.SendNotifications(); // only shown reminders count
            Pass(86'400);
        }
        Controller.SendNotifications();
    };
    ignore(1);
    CHECK(HoursUntil(FullEnergy) > 0);
    ignore(1);
    CHECK(HoursUntil(FullEnergy) == 0);
    ignore(3);
    CHECK(HoursUntil(FullEnergy) > 0);
    ignore(2);
    ignore(5);
    CHECK(HoursUntil(FullEnergy) == 0);
    Intent = std::to_string(int(FullEnergy));
    Controller.LoadSavedData(Record); // the next start
    Controller.SendNotifications();
    CHECK(HoursUntil(FullEnergy) > 0);
}

TEST_CASE("a tap answers all reminders that share a message, and no others") {
    TestClock clock;
    NotificationSystem desktop;
    constexpr uint32_t Hour = 3600;
    desktop.ScheduleNotification("", "", Hour, FullEnergy);
    desktop.ScheduleNotification("", "", 25 * Hour, RewardCalendar);
    desktop.ScheduleNotification("", "", 25 * Hour + 1, DailyChallengeStart);
    clock.Pass(40 * Hour);
    CHECK(desktop.TakeMessage(int(DailyChallengeStart)) == std::vector{int(DailyChallengeStart), int(RewardCalendar)});
    CHECK(desktop.GetNotificationStatus(RewardCalendar) == NotificationStatus::Unknown);
    CHECK(desktop.GetNotificationStatus(FullEnergy) == NotificationStatus::Delivered);
}

TEST_CASE_FIXTURE(Phone, "the game asks for permission at the third calendar, and less often after each refusal") {
    On = false;
    std::vector<int32_t> asked;
    for (int32_t opening = 1; opening < 40; ++opening)
        if (Controller.CheckToShowReminder(opening)) {
            asked.push_back(opening);
            NotificationPrompt::SetTimesRefused(NotificationPrompt::TimesRefused() + 1);
        }
    CHECK(asked == std::vector<int32_t>{3, 5, 14, 30});
    On = true;
    CHECK_FALSE(Controller.CheckToShowReminder(3));
}
