#pragma once
#include "Domains/Data/Calendar/Configs/DailyCalendarConfiguration.h"
#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"
#include "Domains/Data/Sketchbook/Configs/SketchBookConfiguration.h"
#include "Domains/Data/SpinWheel/Configs/SpinWheelConfiguration.h"

class DailyCalendarConfigurationParser : public BaseCsvParser<DailyCalendarConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Calendar;
    static constexpr const char* DailyCalendarSettingsHeader = "DAILY CALENDAR SETTINGS / SLOT OUTPUTS / RV OUTPUTS";
    static constexpr const char* WeeklyCalendarHeader = "WEEKLY CALENDAR";
    DailyCalendarConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class DailyChallengeConfigurationParser : public BaseCsvParser<DailyChallengeConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::DailyChallenge;
    static constexpr const char* ChallengesOptionsSectionHeader = "DC OPTIONS";
    static constexpr const char* ChallengesTasksSectionHeader = "DC TASK CHALLENGES";
    static constexpr const char* ChallengesConfigsSectionHeader = "DC SETTINGS";
    static constexpr const char* PiggyChallengesSectionHeader = "PIGGY TASK CHALLENGE";
    DailyChallengeConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class NotificationConfigurationParser : public BaseCsvParser<NotificationsConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Notifications;
    static constexpr const char* NotificationsSectionHeader = "NOTIFICATIONS SETTINGS";
    static constexpr const char* PromptSectionHeader = "NOTIFICATIONS PROMPT";
    NotificationsConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class SketchBookConfigurationParser : public BaseCsvParser<SketchBookConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Sketchbook;
    static constexpr const char* SketchbookSettingsHeader = "SKETCHBOOK DESIGN TASKS";
    static constexpr const char* SketchbookPageRewardsHeader = "PAGE REWARDS";
    static constexpr const char* SketchbookRewardsHeader = "SKETCHBOOK REWARDS";
    SketchBookConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

class SpinWheelConfigurationParser : public BaseCsvParser<SpinWheelConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::SpinWheel;
    static constexpr const char* WheelConfigsSectionHeader = "GS REWARDS";
    static constexpr const char* WedgeConfigsSectionHeader = "WEDGES";
    static constexpr const char* WheelTypesSectionHeader = "GS TYPES";
    static constexpr const char* EpisodeConfigSectionHeader = "GS_ID_3 PROGRESSION";
    SpinWheelConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};
