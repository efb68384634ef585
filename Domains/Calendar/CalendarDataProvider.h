#pragma once
#include "Domains/Calendar/CalendarTime.h"
#include "Domains/Data/Calendar/Configs/DailyCalendarConfiguration.h"
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/Common/ISavedDataLoader.h"

// The player's calendar and what its days bring.
class CalendarDataProvider : public Service, public ICalendarDataProvider, public ISavedDataLoader<CalendarSaveData> {
public:
    void Setup(const DailyCalendarConfiguration& configuration);
    void LoadSavedData(CalendarSaveData& record) override;

    bool CanShowCalendar() const override;
    bool IsFirstTime() const override { return !_record || !_record->DidShowFirstTime; }
    bool DidCollectToday() const override { return _record && _record->CollectedToday; }
    int32_t TimesCalendarOpened() const override { return _record ? _record->TimesCalendarOpened : 0; }
    DateTime NextDayTime() const override { return DateTime::FromUnixMs(_record ? _record->NextDayTimestamp : 0); }

    CalendarSaveData& Saved() const { return *_record; }
    int64_t LastVisit() const; // one that found no present
    void RememberVisit();
    const std::vector<DailyCalendarSettings>& DaysOf(int32_t week) const; // empty: not configured
    const WeeklyCalendarSettings* RewardOf(int32_t week) const;           // nullptr: not configured

private:
    CalendarSaveData* _record = nullptr;
    std::map<int32_t, std::vector<DailyCalendarSettings>> _days;
    std::map<int32_t, WeeklyCalendarSettings> _weeks;
};
