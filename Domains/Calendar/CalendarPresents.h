#pragma once
#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"

struct CalendarPayment {
    std::vector<ItemRewardData> Today;
    std::optional<size_t> Week;          // its prize came with it
    std::optional<ItemRewardData> Bonus; // of a video
    bool IsLastDay = false;
};

// Draws what the days and weeks bring, and pays it. What was promised stays until its week or cycle is over.
class CalendarPresents : public Service {
public:
    Event<const CalendarPayment&> Paid; // time to show it

    CalendarTurn OpenDay(); // waiting: there is no present
    std::vector<ItemRewardData> OfDay(int32_t dayOfTheWeek) const;
    std::optional<size_t> DueWeek() const; // its place in WeeklyRewards; today's present brings it too
    void Collect(const std::optional<ItemRewardData>& bonus = {}); // all of today's at once, and only once

private:
    void DrawWeeks(bool withJokers);
    void DrawDays();
    ItemRewardData DrawItem(ItemCollectionGroupType group, int32_t rank) const; // an amount of 0: there is none
    std::vector<ItemRewardData> Draw(int32_t day) const;                        // of this week
    void Pay(const ItemRewardData& reward, const std::string& source, const char* kind = "free") const;
    void Save() { _playerProgress->SaveProgress(SavePriority::Medium, "Calendar data saved"); }

    Inject<CalendarDataProvider> _calendar;
    Inject<IItemsDataProvider> _items;
    Inject<IItemsRewardsController> _rewards;
    Inject<IGiftsDataProvider> _gifts;
    Inject<IPlayerSaveManager> _playerProgress;
};
