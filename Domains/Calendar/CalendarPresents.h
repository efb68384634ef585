#pragma once
#include "Domains/Calendar/CalendarDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"

struct CalendarPayment {
    std::vector<ItemRewardData> Today;
    std::optional<size_t> Week;          // the week whose prize was also paid
    std::optional<ItemRewardData> Bonus; // the extra present for watching a video
    bool IsLastDay = false;
};

// Draws the presents of the days and weeks, and pays them. Presents stay the same until their week or cycle is over.
class CalendarPresents : public Service {
public:
    Event<const CalendarPayment&> Paid; // fires when the presents are paid and can be shown

    CalendarTurn OpenDay(); // Waiting: there is no present
    std::vector<ItemRewardData> OfDay(int32_t dayOfTheWeek) const;
    std::optional<size_t> DueWeek() const; // the place in WeeklyRewards of the prize that is paid with today's present
    void Collect(const std::optional<ItemRewardData>& bonus = {}); // pays everything for today, once

private:
    void DrawWeeks(bool withJokers);
    void DrawDays();
    ItemRewardData DrawItem(ItemCollectionGroupType group, int32_t rank) const; // amount 0: no such item
    std::vector<ItemRewardData> Draw(int32_t day) const;                        // a day of this week
    void Pay(const ItemRewardData& reward, const std::string& source, const char* kind = "free") const;
    void Save() { _playerProgress->SaveProgress(SavePriority::Medium, "Calendar data saved"); }

    Inject<CalendarDataProvider> _calendar;
    Inject<IItemsDataProvider> _items;
    Inject<IItemsRewardsController> _rewards;
    Inject<IGiftsDataProvider> _gifts;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IPlayerStateSaver> _saver;
};
