/*
 * Turns the notifications sheet into a NotificationsConfiguration by pairing column names with
 * record members and handing those maps to the section readers. Notifications come back as a list,
 * while the prompt is a single record taken from the first row of its table.
 */
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/ReadSheet.h"

static const SheetMap<NotificationSetting> NotificationSettingMap = {
    {"notif_id", &NotificationSetting::Id},
    {"notif_name", &NotificationSetting::Name},
    {"title", &NotificationSetting::Title},
    {"text", &NotificationSetting::Text},
    {"lt_cap", &NotificationSetting::LifeTimeCap, ZeroIfEmpty{}},
    {"refresh_days", &NotificationSetting::RefreshDays, ZeroIfEmpty{}},
    {"oot_h", &NotificationSetting::OutOfTimeHours, ZeroIfEmpty{}},
};

static const SheetMap<NotificationPromptSetting> NotificationPromptSettingMap = {
    {"prompt_rc", &NotificationPromptSetting::PromptRewardCalendar},
    {"prompt_f_rc", &NotificationPromptSetting::PromptRewardCalendarFrequency},
    {"gems", &NotificationPromptSetting::RewardGems},
};

NotificationsConfiguration NotificationConfigurationParser::ParseMultiDataSetConfiguration(const Sheet& sheet,
                                                                                           SheetFaults& faults) const {
    // ReadFirstRow gives an empty optional when the prompt table has no rows. With three rows it
    // keeps the first and adds one fault, not two.
    return {ReadDataForSection(sheet, NotificationsSectionHeader, NotificationSettingMap, faults),
            ReadFirstRow(sheet, PromptSectionHeader, NotificationPromptSettingMap, faults)};
}

COMPILE_SHEET(NotificationConfigurationParser)
