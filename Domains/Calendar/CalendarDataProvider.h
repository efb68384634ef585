#pragma once
#include "Domains/Calendar/CalendarTime.h"
#include "Domains/Data/Calendar/Configs/DailyCalendarConfiguration.h"
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Player/Visits.h"

// The player's calendar and the presents of its days.
class CalendarDataProvider : public Service, public ICalendarDataProvider, public ISavedDataLoader<CalendarSaveData> {
public:
    void Setup(DailyCalendarConfiguration configuration);
    void LoadSavedData(CalendarSaveData& record) override;

    bool CanShowCalendar() const override;
    bool IsFirstTime() const override { return !_record || !_record->DidShowFirstTime; }
    bool DidCollectToday() const override { return _record && _record->CollectedToday; }
    int32_t TimesCalendarOpened() const override { return _record ? _record->TimesCalendarOpened : 0; }
    DateTime NextDayTime() const override { return TimeUtils::GetNextUtc12AtNoonDate(); }

    CalendarSaveData& Saved() const { return *_record; }
    bool MissedADay() const; // whether the player has missed a day since the last present
    const DailyCalendarSettings* DayOf(int32_t week, int32_t day) const; // nullptr: no present
    const WeeklyCalendarSettings* RewardOf(int32_t week) const;          // nullptr: no prize

private:
    CalendarSaveData* _record = nullptr;
    DailyCalendarConfiguration _config;
    Inject<IVisits> _visits;
};
