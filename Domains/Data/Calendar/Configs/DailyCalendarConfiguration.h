#pragma once
#include "Domains/Data/Items/ItemAmounts.h"

// One day of a week. A rank below 1 means no item.
struct DailyCalendarSettings {
    int32_t Id = 0; // the week, 1 to 4
    std::string Name;
    int32_t OptionId = 0; // the day, 1 to 7
    std::optional<int32_t> Coins, Gems;
    ItemCollectionGroupType ItemType{};
    int32_t ItemRank = 0;
    ItemCollectionGroupType D7ItemType{}; // the extra item of a seventh day
    int32_t D7ItemRank = 0;
    ItemCollectionGroupType RvItemType{}; // for watching a video
    int32_t RvItemRank = 0;
    FIELDS(Id, Name, OptionId, Coins, Gems, ItemType, ItemRank, D7ItemType, D7ItemRank, RvItemType, RvItemRank)
    bool operator==(const DailyCalendarSettings&) const = default;
};

// The prize at the end of a week.
struct WeeklyCalendarSettings {
    int32_t Id = 0; // the week
    ItemCollectionGroupType ItemType{};
    int32_t ItemRank = 0;
    FIELDS(Id, ItemType, ItemRank)
    bool operator==(const WeeklyCalendarSettings&) const = default;
};

struct DailyCalendarConfiguration {
    std::vector<::DailyCalendarSettings> DailyCalendarSettings;
    std::vector<::WeeklyCalendarSettings> WeeklyCalendarSettings;
    FIELDS(DailyCalendarSettings, WeeklyCalendarSettings)
    bool operator==(const DailyCalendarConfiguration&) const = default;
};
extern template const RecordType& engine::RecordOf<DailyCalendarConfiguration>(); // compiled once, with its parser
