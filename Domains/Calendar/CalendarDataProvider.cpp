#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"

static constexpr const char* LastVisitKey = "calendarVisit"; // UTC minutes
static constexpr int64_t Minute = 60'000;

void CalendarDataProvider::Setup(const DailyCalendarConfiguration& configuration) {
    _days.clear(), _weeks.clear();
    for (auto& day : configuration.DailyCalendarSettings) _days[day.Id].push_back(day);
    for (auto& week : configuration.WeeklyCalendarSettings)
        if (!_weeks.emplace(week.Id, week).second)
            LogError(Format("week %d has two rewards: the first one counts", int(week.Id)), "Calendar");
}

static void TakeOver(std::vector<ItemIdAmount>& older, std::vector<ItemRewardData>& rewards) {
    if (older.empty()) return;
    rewards.clear();
    for (auto& item : older) rewards.push_back({item.ItemId, item.Amount});
    older.clear();
}

void CalendarDataProvider::LoadSavedData(CalendarSaveData& record) {
    _record = &record;
    TakeOver(record.WeeklyItems, record.WeeklyRewards);
    TakeOver(record.Day7Items, record.Day7Rewards);
    TakeOver(record.DaysItems, record.DaysRewards);
}

bool CalendarDataProvider::CanShowCalendar() const {
    return _record && CalendarTime::TurnAt(*_record, TimeUtils::GetCurrentUtcTimestampMillis(), LastVisit()) !=
                          CalendarTurn::Waiting;
}

int64_t CalendarDataProvider::LastVisit() const { return Preferences::Secret().Int(LastVisitKey) * Minute; }

void CalendarDataProvider::RememberVisit() {
    Preferences::Secret().Set(LastVisitKey, int32_t(TimeUtils::GetCurrentUtcTimestampMillis() / Minute));
}

const std::vector<DailyCalendarSettings>& CalendarDataProvider::DaysOf(int32_t week) const {
    static const std::vector<DailyCalendarSettings> none;
    auto found = _days.find(week);
    return found == _days.end() ? none : found->second;
}

const WeeklyCalendarSettings* CalendarDataProvider::RewardOf(int32_t week) const {
    auto found = _weeks.find(week);
    return found == _weeks.end() ? nullptr : &found->second;
}
