#pragma once
#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"

// Draws what the days and weeks bring, and pays it. What was promised stays until its week or cycle is over.
class CalendarPresents : public Service {
public:
    static constexpr int32_t DaysInAWeek = 7, Weeks = 4;

    CalendarTurn OpenDay(); // waiting: there is no present
    std::vector<ItemRewardData> OfDay(int32_t dayOfTheWeek) const;
    std::optional<size_t> DueWeek() const; // its place in WeeklyRewards; today's present brings it too
    bool IsLastDay() const { return DueWeek() == size_t(Weeks - 1); }
    // All of today's at once, and what a video has added; false: it was collected before.
    bool Collect(const std::optional<ItemRewardData>& bonus = {});

private:
    bool IsConfigured() const;
    void DrawWeeks(bool withJokers);
    void DrawDays();
    void DrawItem(std::vector<ItemRewardData>& rewards, ItemCollectionGroupType group, int32_t rank) const;
    std::vector<ItemRewardData> Draw(const DailyCalendarSettings& day) const;
    void Pay(const ItemRewardData& reward, const std::string& source, const char* kind = "free") const;
    void Save() { _playerProgress->SaveProgress(SavePriority::Medium, "Calendar data saved"); }

    Inject<CalendarDataProvider> _calendar;
    Inject<IItemsDataProvider> _items;
    Inject<IItemsRewardsController> _rewards;
    Inject<IGiftsDataProvider> _gifts;
    Inject<IPlayerSaveManager> _playerProgress;
};
