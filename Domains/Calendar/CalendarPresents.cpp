#include "Domains/Calendar/CalendarPresents.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/RandomUtils.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/Log.h"

bool CalendarPresents::IsConfigured() const {
    for (int32_t week = 1; week <= Weeks; ++week)
        if (_calendar->DaysOf(week).size() < DaysInAWeek || !_calendar->RewardOf(week)) {
            LogError(Format("week %d needs seven days and a reward", int(week)), "Calendar");
            return false;
        }
    return true;
}

CalendarTurn CalendarPresents::OpenDay() {
    if (!_calendar->CanShowCalendar() || !IsConfigured()) return CalendarTurn::Waiting;
    auto& record = _calendar->Saved();
    int32_t dayBefore = record.CurrentDay;
    auto turn = CalendarTime::BeginDay(record, TimeUtils::GetCurrentUtcTimestampMillis(), _calendar->LastVisit());
    bool isNewWeek = turn == CalendarTurn::Lost || (turn == CalendarTurn::Next && record.DayOfTheWeek == 1);
    bool isNewCycle = turn == CalendarTurn::Lost || record.CurrentDay < dayBefore;
    if (isNewCycle || record.WeeklyRewards.size() != Weeks) DrawWeeks(turn != CalendarTurn::Lost);
    if (isNewWeek || record.DaysRewards.size() != DaysInAWeek - 1 || record.Day7Rewards.empty()) DrawDays();
    record.DidShowFirstTime = true;
    ++record.TimesCalendarOpened;
    _gifts->CompleteByKey(GiftKeys::FirstRcLoadedKey);
    Save();
    return turn;
}

// ---- drawing

void CalendarPresents::DrawItem(std::vector<ItemRewardData>& rewards, ItemCollectionGroupType group,
                                int32_t rank) const {
    if (int32_t(group) < 0 || rank < 1) return;
    auto drawn = _items->GetRandomItemOfGroupDepartmentAndRank(group, rank, ItemDepartmentType::All);
    rewards.push_back({drawn.ItemConfigData->ID, drawn.Count, drawn.UseAsCurrency});
}

void CalendarPresents::DrawWeeks(bool withJokers) {
    auto& rewards = _calendar->Saved().WeeklyRewards;
    rewards.clear();
    for (int32_t week = 1; week <= Weeks; ++week) {
        auto& setting = *_calendar->RewardOf(week);
        int32_t anyRank = withJokers ? 6 : RandomUtils::Next(1, 6);
        DrawItem(rewards, setting.ItemType, setting.ItemRank > 0 ? setting.ItemRank : anyRank);
    }
}

std::vector<ItemRewardData> CalendarPresents::Draw(const DailyCalendarSettings& day) const {
    std::vector<ItemRewardData> rewards;
    if (day.Coins.value_or(0) > 0) rewards.push_back({_items->GetCoinItem()->ID, *day.Coins, true});
    if (day.Gems.value_or(0) > 0) rewards.push_back({_items->GetGemsItem()->ID, *day.Gems, true});
    DrawItem(rewards, day.ItemType, day.ItemRank);
    DrawItem(rewards, day.D7ItemType, day.D7ItemRank);
    return rewards;
}

// An ordinary day has one present, and its place in the list is its day.
void CalendarPresents::DrawDays() {
    auto& record = _calendar->Saved();
    auto& days = _calendar->DaysOf(record.CurrentWeek);
    record.DaysRewards.clear();
    for (int32_t i = 0; i + 1 < DaysInAWeek; ++i) {
        auto drawn = Draw(days[size_t(i)]);
        record.DaysRewards.push_back(drawn.empty() ? ItemRewardData{} : drawn.front());
    }
    record.Day7Rewards = Draw(days[DaysInAWeek - 1]);
}

// ---- paying

std::vector<ItemRewardData> CalendarPresents::OfDay(int32_t dayOfTheWeek) const {
    auto& record = _calendar->Saved();
    if (dayOfTheWeek == DaysInAWeek) return record.Day7Rewards;
    auto place = size_t(dayOfTheWeek - 1);
    if (place >= record.DaysRewards.size() || record.DaysRewards[place].Amount < 1) return {};
    return {record.DaysRewards[place]};
}

std::optional<size_t> CalendarPresents::DueWeek() const {
    auto& record = _calendar->Saved();
    if (record.DayOfTheWeek != 1 || !record.GetWeeklyTomorrow) return {};
    return size_t((record.CurrentWeek + Weeks - 2) % Weeks);
}

void CalendarPresents::Pay(const ItemRewardData& reward, const std::string& source, const char* kind) const {
    _rewards->CollectReward(reward, {}, source, RewardPart::DataOnly);
    auto* item = _items->GetItem(reward.ItemId);
    LogGameEvent("daily_reward_claim", {{"kind", kind},
                                        {"item_name", item ? item->ItemName : ""},
                                        {"day_number", _calendar->Saved().GetRunningDay()}});
}

bool CalendarPresents::Collect(const std::optional<ItemRewardData>& bonus) {
    auto& record = _calendar->Saved();
    if (record.CollectedToday) return false;
    for (auto& reward : OfDay(record.DayOfTheWeek)) Pay(reward, "calendar");
    if (auto week = DueWeek()) Pay(record.WeeklyRewards.at(*week), IsLastDay() ? "calendar_d29" : "calendar");
    if (bonus) Pay(*bonus, IsLastDay() ? "calendar_rv_d29" : "calendar_rv", "rv");
    record.GetWeeklyTomorrow = false;
    CalendarTime::Collect(record, TimeUtils::GetCurrentUtcTimestampMillis());
    _gifts->CompleteByKey(GiftKeys::FirstRcClaimedKey);
    Save();
    return true;
}
