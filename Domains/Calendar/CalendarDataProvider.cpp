#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/StoredWaits.h"
#include "engine/core/Log.h"

void CalendarDataProvider::Setup(DailyCalendarConfiguration configuration) {
    using namespace CalendarTime;
    _config = std::move(configuration);
    for (int32_t week = 1; week <= Weeks; ++week) {
        for (int32_t day = 1; day <= DaysInAWeek; ++day)
            if (!DayOf(week, day))
                LogError(Format("CalendarNew.csv has no day %d in week %d", int(day), int(week)), "Calendar");
        if (!RewardOf(week)) LogError(Format("CalendarNew.csv has no prize for week %d", int(week)), "Calendar");
    }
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
    StoredWaits::LimitToNoon(record.NextDayTimestamp);
}

bool CalendarDataProvider::MissedADay() const { return _visits->MissedADaySince(_record->LastCollectedTimestamp); }

bool CalendarDataProvider::CanShowCalendar() const {
    return _record && CalendarTime::TurnAt(*_record, TimeUtils::GetCurrentUtcTimestampMillis(), MissedADay()) !=
                          CalendarTurn::Waiting;
}

const DailyCalendarSettings* CalendarDataProvider::DayOf(int32_t week, int32_t day) const {
    auto place = [](auto& row) { return std::pair(row.Id, row.OptionId); };
    return FindBy(_config.DailyCalendarSettings, place, std::pair(week, day));
}

const WeeklyCalendarSettings* CalendarDataProvider::RewardOf(int32_t week) const {
    return FindBy(_config.WeeklyCalendarSettings, &WeeklyCalendarSettings::Id, week);
}
