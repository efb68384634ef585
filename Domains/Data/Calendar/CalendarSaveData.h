#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

struct CalendarSaveData {
    std::vector<ItemIdAmount> WeeklyItems, DaysItems, Day7Items; // only in older saves, instead of the rewards below
    int32_t CurrentWeek = 1;                                     // 1 to 4
    int32_t DayOfTheWeek = 1;
    int32_t CurrentDay = 1; // the day of the whole cycle, from 1
    int64_t NextDayTimestamp = 0;
    int64_t LastCollectedTimestamp = 0;
    bool GetWeeklyTomorrow = false; // the next day also pays this week's prize
    bool CollectedToday = false;
    int32_t TimesCalendarOpened = 0;
    bool DidShowFirstTime = false;
    std::vector<ItemRewardData> WeeklyRewards; // the prize of each week of the cycle
    std::vector<ItemRewardData> DaysRewards;   // the presents of this week's ordinary days
    std::vector<ItemRewardData> Day7Rewards;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(WeeklyItems, DaysItems, Day7Items, CurrentWeek, DayOfTheWeek, CurrentDay, NextDayTimestamp,
           LastCollectedTimestamp, GetWeeklyTomorrow, CollectedToday, TimesCalendarOpened, DidShowFirstTime,
           WeeklyRewards, DaysRewards, Day7Rewards, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const CalendarSaveData&) const = default;
    int32_t GetRunningDay() const { return DidShowFirstTime ? DayOfTheWeek + 7 * CurrentWeek - 7 : 1; }
};
