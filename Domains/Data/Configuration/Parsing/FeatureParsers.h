/*
 * Declares the parsers for the sheets of single features. Each one names its sheet in File, keeps
 * the titles of its tables as constants and overrides the one method that builds its
 * configuration; the name and the form a server would send come from BaseCsvParser. A title here
 * and the title in the sheet have to change together, since a title that isn't found is reported
 * as a fault and its table counts as empty.
 */
#pragma once
#include "Domains/Data/Calendar/Configs/DailyCalendarConfiguration.h"
#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"
#include "Domains/Data/Sketchbook/Configs/SketchBookConfiguration.h"
#include "Domains/Data/SpinWheel/Configs/SpinWheelConfiguration.h"
#include "Domains/Data/Store/Configs/StoreConfiguration.h"

/* The template argument fixes the return type of the parsing method and the name under which the
   configuration is known. */
class DailyCalendarConfigurationParser : public BaseCsvParser<DailyCalendarConfiguration> {
public:
    /* Static, so that code which has only the parser's type can find the sheet without making a
       parser. */
    static constexpr std::string_view File = ConfigFileName::Calendar;
    /* The slashes belong to the title. The whole text is looked up as one title, and one table
       with the columns of all three parts is read under it. */
    static constexpr const char* DailyCalendarSettingsHeader = "DAILY CALENDAR SETTINGS / SLOT OUTPUTS / RV OUTPUTS";
    static constexpr const char* WeeklyCalendarHeader = "WEEKLY CALENDAR";
    /* The sheet comes in as an argument, so parsing doesn't depend on File and works on any Sheet
       in memory. */
    DailyCalendarConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

/* The order of these constants has no effect on the result; the method's return statement decides
   which list goes where. */
class DailyChallengeConfigurationParser : public BaseCsvParser<DailyChallengeConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::DailyChallenge;
    /* A const char* because FindSection takes one and appends it to a std::string for its message.
       File is a string_view, as OpenSheet expects. */
    static constexpr const char* ChallengesOptionsSectionHeader = "DC OPTIONS";
    static constexpr const char* ChallengesTasksSectionHeader = "DC TASK CHALLENGES";
    static constexpr const char* ChallengesConfigsSectionHeader = "DC SETTINGS";
    static constexpr const char* PiggyChallengesSectionHeader = "PIGGY TASK CHALLENGE";
    static constexpr const char* LateChallengesSectionHeader = "AFTER LAST EPISODE";
    DailyChallengeConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

/* ConfigurationName comes from the record, NotificationsConfiguration, and not from this class,
   whose name is spelled without the s. Renaming the class leaves that name as it is, renaming the
   record doesn't. */
class NotificationConfigurationParser : public BaseCsvParser<NotificationsConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Notifications;
    static constexpr const char* NotificationsSectionHeader = "NOTIFICATIONS SETTINGS";
    static constexpr const char* PromptSectionHeader = "NOTIFICATIONS PROMPT";
    NotificationsConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

/* Three titles that differ in what they reward or ask for: tasks, single pages and the sketchbook.
   PAGE REWARDS lacks the word that the other two start with. */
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
    /* The title contains an id, GS_ID_3. If the sheet shows the progression under another id, this
       text has to follow. */
    static constexpr const char* EpisodeConfigSectionHeader = "GS_ID_3 PROGRESSION";
    SpinWheelConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};

/* The sheet with the most tables, and some offers are spread over several: goody bags have one for
   settings, one for pricing and one for jokers. Check all titles with the same beginning when an
   offer's layout changes. */
class StoreConfigurationParser : public BaseCsvParser<StoreConfiguration> {
public:
    static constexpr std::string_view File = ConfigFileName::Store;
    static constexpr const char* StoreSectionsSectionHeader = "STORE SECTIONS";
    static constexpr const char* StoreTriggersSectionHeader = "STORE TRIGGERS";
    static constexpr const char* OOESettingsSectionHeader = "OOE OFFERS / OUTPUT";
    /* The title spells out six groups of item columns. Adding a seventh to the title in the sheet
       means changing this text as well, or the table isn't found. */
    static constexpr const char* StoreBundlesSectionHeader =
        "BUNDLE SETTINGS / CURRENCIES / ITEM_ID_1 / ITEM_ID_2 / ITEM_ID_3 / ITEM_ID_4 / ITEM_ID_5 / ITEM_ID_6";
    /* Only three groups of item columns, unlike the bundles, and the title ends with one more part
       for the title and badge. */
    static constexpr const char* LimitedTimeOffersSectionHeader =
        "LIMITED TIME OFFERS: SETTINGS / CURRENCIES / ITEM_ID_1 / ITEM_ID_2 / ITEM_ID_3 / TITLE & BADGE";
    /* This title and the next differ in a single word, HOUR or COUNT, so take care not to mix them
       up. */
    static constexpr const char* LimitedTimeHoursProbabilitiesSectionHeader = "LT HOUR PROBABILITIES";
    static constexpr const char* LimitedTimeCountProbabilitiesSectionHeader = "LT COUNT PROBABILITIES";
    /* A prefix such as DAILY DEALS: has no meaning to the code. The offer below it is a table of
       its own and needs its own title in the sheet. */
    static constexpr const char* DailyDealsSectionHeader = "DAILY DEALS: SETTINGS / COST / OUTPUTS";
    static constexpr const char* DailyDealsRvSectionHeader = "DAILY DEALS: RV OFFER";
    static constexpr const char* SampleStoreSectionHeader = "SAMPLE SALE: SETTINGS / COST / OUTPUTS";
    static constexpr const char* SampleStoreRvSectionHeader = "SAMPLE SALE: RV OFFER";
    static constexpr const char* GoodyBagsSectionHeader = "GOODY BAGS: SETTINGS / PROBABILITIES / OUTPUT";
    static constexpr const char* GoodyBagsPricingSectionHeader = "GOODY BAGS: PRICING";
    static constexpr const char* GoodyBagsJokersSectionHeader = "JOKER GOODY BAG INFO";
    static constexpr const char* CoinsOfferSettingsSectionHeader = "COINS OFFERS";
    static constexpr const char* GemsOfferSettingsSectionHeader = "GEMS OFFERS";
    static constexpr const char* RvOfferSettingsSectionHeader = "RV OFFERS";
    static constexpr const char* EnergyRefillOffersSectionHeader = "ENERGY REFILL OFFERS";
    static constexpr const char* RemoveAdsOffersSectionHeader = "REMOVE ADS / VALUES";
    static constexpr const char* RvDiscountOffersSectionHeader = "RV DISCOUNT OFFER";
    static constexpr const char* PersonalOffersOptionsSectionHeader = "PO OPTIONS";
    static constexpr const char* PersonalOffersSettingsSectionHeader = "PO SETTINGS";
    static constexpr const char* PapOffersSectionHeader = "PICK A PACK SETTINGS";
    static constexpr const char* PapOptionsSectionHeader = "PICK A PACK OPTIONS";
    static constexpr const char* NoAdsSubstituteSectionHeader = "NOADS SUBSTITUTES";
    StoreConfiguration ParseMultiDataSetConfiguration(const Sheet& sheet, SheetFaults& faults) const override;
};
