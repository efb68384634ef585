#include "Domains/Calendar/CalendarPresents.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/RandomUtils.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/Log.h"

using CalendarTime::DaysInAWeek, CalendarTime::Weeks;

CalendarTurn CalendarPresents::OpenDay() {
    if (!_calendar->CanShowCalendar()) return CalendarTurn::Waiting;
    auto& record = _calendar->Saved();
    int32_t dayBefore = record.CurrentDay;
    auto turn = CalendarTime::BeginDay(record, TimeUtils::GetCurrentUtcTimestampMillis(), _calendar->MissedADay());
    if (turn != CalendarTurn::Today)
        LogInfo(Format("%s: %.1fh passed since the last present",
                       turn == CalendarTurn::Lost ? "Lost calendar" : "Progressing calendar by a day",
                       TimeUtils::GetHoursBetweenNowAndTimestamp(record.LastCollectedTimestamp)),
                "Calendar");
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

ItemRewardData CalendarPresents::DrawItem(ItemCollectionGroupType group, int32_t rank) const {
    ItemRewardData reward;
    if (int32_t(group) < 0 || rank < 1) return reward;
    Guarded("A present of the calendar", [&] {
        auto drawn = _items->GetRandomItemOfGroupDepartmentAndRank(group, rank, ItemDepartmentType::All);
        reward = {drawn.ItemConfigData->ID, drawn.Count, drawn.UseAsCurrency};
    });
    return reward;
}

// Weeks and days without a reward have an empty entry, so that an entry's place in the list is its week or day.
void CalendarPresents::DrawWeeks(bool withJokers) {
    auto& rewards = _calendar->Saved().WeeklyRewards;
    rewards.clear();
    for (int32_t week = 1; week <= Weeks; ++week) {
        auto* setting = _calendar->RewardOf(week);
        int32_t anyRank = withJokers ? 6 : RandomUtils::Next(1, 6);
        rewards.push_back(setting ? DrawItem(setting->ItemType, setting->ItemRank > 0 ? setting->ItemRank : anyRank)
                                  : ItemRewardData());
    }
}

std::vector<ItemRewardData> CalendarPresents::Draw(int32_t day) const {
    auto* row = _calendar->DayOf(_calendar->Saved().CurrentWeek, day);
    if (!row) return {};
    std::vector<ItemRewardData> rewards = {{_items->GetCoinItem()->ID, row->Coins.value_or(0), true},
                                           {_items->GetGemsItem()->ID, row->Gems.value_or(0), true},
                                           DrawItem(row->ItemType, row->ItemRank),
                                           DrawItem(row->D7ItemType, row->D7ItemRank)};
    std::erase_if(rewards, [](auto& reward) { return reward.Amount < 1; });
    return rewards;
}

void CalendarPresents::DrawDays() {
    auto& record = _calendar->Saved();
    record.DaysRewards.clear();
    for (int32_t day = 1; day < DaysInAWeek; ++day) {
        auto drawn = Draw(day);
        record.DaysRewards.push_back(drawn.empty() ? ItemRewardData() : drawn.front());
    }
    record.Day7Rewards = Draw(DaysInAWeek);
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
    auto week = size_t((record.CurrentWeek + Weeks - 2) % Weeks);
    bool isDue = record.DayOfTheWeek == 1 && record.GetWeeklyTomorrow && record.WeeklyRewards.at(week).Amount > 0;
    return isDue ? std::optional(week) : std::nullopt;
}

void CalendarPresents::Pay(const ItemRewardData& reward, const std::string& source, const char* kind) const {
    _rewards->CollectReward(reward, {}, source, RewardPart::DataOnly);
    auto* item = _items->GetItem(reward.ItemId);
    LogGameEvent("daily_reward_claim", {{"kind", kind},
                                        {"item_name", item ? item->ItemName : ""},
                                        {"day_number", _calendar->Saved().GetRunningDay()}});
}

void CalendarPresents::Collect(const std::optional<ItemRewardData>& bonus) {
    auto& record = _calendar->Saved();
    if (record.CollectedToday) return;
    CalendarPayment paid{OfDay(record.DayOfTheWeek), DueWeek(), bonus};
    paid.IsLastDay = paid.Week == size_t(Weeks - 1);
    _saver->ChangeUnplayed([&] {
        for (auto& reward : paid.Today) Pay(reward, "calendar");
        if (paid.Week) Pay(record.WeeklyRewards[*paid.Week], paid.IsLastDay ? "calendar_d29" : "calendar");
        if (bonus) Pay(*bonus, paid.IsLastDay ? "calendar_rv_d29" : "calendar_rv", "rv");
    });
    record.GetWeeklyTomorrow = false;
    CalendarTime::Collect(record, TimeUtils::GetCurrentUtcTimestampMillis());
    _gifts->CompleteByKey(GiftKeys::FirstRcClaimedKey);
    Save();
    Paid(paid);
}
