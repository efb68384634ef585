#include "tools/sheets/Columns.h"
#include "Domains/Calendar/CalendarTime.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Mediation/MediationPlacement.h"
#include "Domains/Data/Store/StoreEnums.h"
#include "Domains/SpinWheel/SpinWheelPrizes.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "Domains/Tutorial/Views/Lessons.h"
#include "tools/sheets/CellRules.h"
#include "tools/sheets/Tables.h"

namespace {

using Items = ItemConfigurationParser;
using Lessons = FtueConfigurationParser;
using Orders = TasksConfigurationParser;
using Story = StorylineConfigurationParser;
using Calendar = DailyCalendarConfigurationParser;
using Challenge = DailyChallengeConfigurationParser;
using Notes = NotificationConfigurationParser;
using Book = SketchBookConfigurationParser;
using Wheel = SpinWheelConfigurationParser;
using Shop = StoreConfigurationParser;

// The lessons look up their texts by these names.
constexpr std::string_view LessonTexts =
    "FTUE_tutorial_started FTUE_first_case FTUE_first_task_completed FTUE_second_task_claimed "
    "FTUE_first_gift_clicked FTUE_first_case_merge FTUE_second_case FTUE_case_ooi FTUE_case_ooi_2 "
    "FTUE_case_skip_free FTUE_booster_started_1 FTUE_booster_complete_1 FTUE_booster_started_2 "
    "FTUE_booster_complete_2 FTUE_booster_started_3 FTUE_booster_complete_3 FTUE_booster_started_4 "
    "FTUE_booster_complete_4 FTUE_wardrobe_tutorial_started FTUE_sell_items_tutorial_started "
    "FTUE_tidy_tutorial_started FTUE_tidy_tutorial_complete FTUE_sketchbook_started "
    "FTUE_first_sketch_tapped FTUE_first_design_started FTUE_outfit_tutorial FTUE_design_tutorial_ends "
    "FTUE_second_sketch_ready";

std::vector<std::string> BonusPlaces() { // where players can win something in the little game after a video
    using enum MediationPlacementNameType;
    std::vector<std::string> names;
    for (auto place : {EpisodeComplete, OutfitComplete, SketchbookComplete, DailyChallengeComplete, Calendar})
        names.emplace_back(EnumTableOf<MediationPlacementNameType>().ByValue(int32_t(place))->Display);
    return names;
}

std::vector<std::string> Features() { // a feature without a row would be open from the start
    auto names = DisplayNames<FeatureType>();
    std::erase(names, "Unknown");
    return names;
}

CellRule MainLesson() {
    Services scope;
    AddMergeLessons(scope);
    AddCaseLessons(scope);
    AddTaskLessons(scope);
    AddGiftsLesson(scope);
    std::vector<std::string> keys;
    for (auto* lesson : Services::All<TutorialFactory>()) keys.push_back(lesson->Key());
    return OneOf(std::move(keys));
}

} // namespace

// Every column name of the sheets has a rule here. A new column only needs one if its name is new.
static std::span<const ColumnRule> ColumnRules() {
    static const CellRule oneThing =
        Worded("1, because a client takes one of each; to order two, write the thing into both places", Number(1, 1));
    static const CellRule price = Worded("a price of at least 1, or players get it for nothing", Number(1));
    static const ColumnRule rules[] = {
        // Things
        {"item_id", Number(1), Items::ItemsSectionHeader},
        {"item_id", OrNothing(NameIn(Items::ItemsSectionHeader, "item_id"))},
        {"case_id", NameIn(Items::ItemsSectionHeader, "item_id")},
        {"output_item_ids", OrNothing(ListOf(NameIn(Items::ItemsSectionHeader, "item_id")))},
        {"output_item_weights", OrNothing(ListOf(Number(1, 100)))},
        {"coll_id_1", NameIn(Items::ItemsSectionHeader, "coll_id"), Orders::TasksSettingsHeader},
        {"item_rank_1", Number(1), Orders::TasksSettingsHeader},
        {"item_amount_1", oneThing, Orders::TasksSettingsHeader},
        {"item_amount", OrNothing(oneThing), Orders::TasksSettingsHeader},
        {"coll_id", Member<ItemCollectionType>(), Items::ItemsSectionHeader},
        {"coll_id", OrNothing(NameIn(Items::ItemsSectionHeader, "coll_id"))},
        {"main_collection_id", NameIn(Items::ItemsSectionHeader, "coll_id")},
        {"dpt_id", Member<ItemDepartmentType>()},
        {"item_type d7_item_type rv_item_type", OrNothing(MemberNumber<ItemCollectionGroupType>())},
        {"rv_item_types", ListOf(MemberNumber<ItemCollectionGroupType>())},
        {"item_rank d7_item_rank rv_item_rank", OrNothing(Number())},
        {"rv_item_ranks", ListOf(Number(1))},
        {"ranks", Number(1)},
        {"item_amount", OrNothing(Number(1))},

        // Money, and what things cost
        {"coin_cost", price, "WARDROBE SLOTS"},
        {"coins gems energy coin_cost gem_cost rv_cost value sale_value unmerge_gems", OrNothing(Number())},
        {"xp amount gem_reward gems_cost refill_gems redesign_coins star_cap", Number()},
        {"sketch_xp", price},
        {"usd_cost", OrNothing(Dollars())},
        {"currency", EachOf(DisplayNames<CurrencyType>())},
        {"purchase_type", OneOf({"RV", "FREE", "COINS", "GEMS"})},
        {"multiplier piggy_x", Factor()},

        // Cases and energy
        {"case_output skip_recharge_gems gem_decrease_rate_sec round1_charge_sec", Percent(),
         Lessons::ReducedCaseDifficultiesSectionHeader},
        {"case_output", OrNothing(Number(0, SpawningItemConfig::MaxItemOutput))},
        {"skip_recharge_gems gem_decrease_rate_sec round1_charge_sec full_charge_sec", OrNothing(Number())},
        {"charge_sec energy_amount max_energy", Number(1)},

        // Episodes and lessons
        {"episode_id", Number(1), Orders::TasksSettingsHeader},
        {"episode_id", Number(1), Book::SketchbookSettingsHeader}, // a note for the designer
        {"episode_id episode_release max_episode_id", NameIn(Orders::TasksSettingsHeader, "episode_id")},
        {"task_episode_id min_episode", OrNothing(NameIn(Orders::TasksSettingsHeader, "episode_id"))},
        {"task_option_id task_release", OrNothing(Number(1))},
        {"option_trigger max_task_option", Number()},
        {"feature", EachOf(Features())},
        {"event", Worded("the name of a lesson's text. If the text is new, add its name to LessonTexts in "
                         "tools/sheets/Columns.cpp",
                         EachOf(Split(LessonTexts)))},
        {"event_name", MainLesson()},
        {"dependency_events", OrNothing(ListOf(NameIn(Lessons::OnboardingSectionHeader, "event_name")))},
        {"coordinates x_y", BoardCell()},
        {"asset_id", Worded("1, the only kind of box", Number(1, 1))},
        {"exc_section_id", OrNothing(ListOf(NameIn(Shop::StoreSectionsSectionHeader, "section_id")))},

        // Stories
        {"story_id", Number(1), Story::StoryDialogsSectionHeader},
        {"story_id", NameIn(Story::StoryDialogsSectionHeader, "story_id")},
        {"character_id", NameIn(Story::StoryCharactersSectionHeader, "char_id")},
        {"char_id", AnyText(), Lessons::DialogsSectionHeader}, // a picture, which the content build looks for
        {"dialogue_type", Member<StoryDialogueType>()},
        {"text_placement", OrNothing(Member<StoryBubbleLocationType>())},
        {"trigger", Member<StoryTriggerType>(), Story::StoryTriggersSectionHeader},

        // Challenges, calendar and wheels
        {"chall_id", EachOf(DisplayNames<ChallengeType>()), Challenge::ChallengesTasksSectionHeader},
        {"chall_id", Member<ChallengeType>()},
        {"spin", OrNothing(Worded("nothing, because a chest can't give turns of the wheel", OneOf({})))},
        {"type", NameIn(Wheel::WheelConfigsSectionHeader, "gs_id")}, // a wheel without prizes never opens
        {"gs_id", Member<SpinWheelType>(), Wheel::WheelConfigsSectionHeader},
        {"weight", Number()},
        {"spins", OrNothing(Number(1))},
        {"episodes", Worded("at least 2, because each wheel is announced in an episode before it", Number(2))},
        {"alert", Number(1)},

        // Shop, offers and ads
        {"section_name", Member<StoreSectionType>()},
        {"trigger_name", Member<StoreOpeningType>()},
        {"trigger", Member<OfferTriggerType>()},
        {"trigger_freq", Member<OfferTriggerFrequencyType>()},
        {"frequency", Member<OfferFrequencyType>()},
        {"placement", EachOf(BonusPlaces())},
        {"popup_name", Member<PopupType>()},
        {"notif_id", MemberNumber<NotificationType>()},
        {"offer_override", NameIn(Shop::GemsOfferSettingsSectionHeader, "offer_name")},
        {"offer_dependency", OrNothing(NameIn(Shop::PersonalOffersSettingsSectionHeader, "offer_id"))},
        {"offer_prob option_prob total_prob dh_prob oc_prob", Percent()},
        {"discount", Worded("a percentage from 1% to 99%", Percent(99))},
        {"active lobby_active pap_active po_active tall_frame", YesNo()},
        {"badge_color badge_stroke", Colour()},

        // Numbers of rows, of pictures and of how often or how long
        {"bg_id box_id char_id char_option_id dc_id gs_id offer_id order outfit_id page_id piggy_id rc_id "
         "sb_id section_id set_id sketch_id slot_offer_id spawn_id spin_id text_id wedge_id",
         Number(1)},
        {"option_id popup_id trigger_id priority", Number()},
        {"chall_x duration_hours duration_min offer_count prompt_f_rc prompt_rc rv_cap rv_f_days "
         "slot_amount triggers",
         Number(1)},
        {"cycle_days launch_day lt_cap purchase_limit refresh_days", Number()},
        {"daily_cap freq_amount h_noads hours int_f oot_h", OrNothing(Number(1))},

        // What players read, and names for designers and statistics
        {"text", OrNothing(AnyText()), Story::StoryDialogsSectionHeader}, // a person may say nothing
        {"lt_badge po_badge_text", OrNothing(AnyText())},
        {"chall_text char_name coll_display_name design_text item_display_name lobby_title lt_title "
         "option_display_name page_display_name po_title popup_text popup_title ribbon_text "
         "section_title "
         "text title",
         AnyText()},
        {"chall_icon coll_name dpt_icon dpt_name item_name notif_name offer_name option_name page_name rc_name sb_name",
         AnyText()},
        {"square_ids", ListOf(AnyText())}, // pictures, which the content build looks for
    };
    return rules;
}

const ColumnRule* FindColumnRule(std::string_view table, std::string_view column) {
    auto isNamed = [](const ColumnRule& rule, std::string_view name) {
        return std::ranges::count(Split(rule.Names), name) > 0;
    };
    for (auto& rule : ColumnRules())
        if ((rule.Table.empty() || rule.Table == table) &&
            (isNamed(rule, column) || isNamed(rule, WithoutNumber(column))))
            return &rule;
    return nullptr;
}

std::span<const TableKey> TableKeys() {
    static constexpr Count any, endless{1, INT32_MAX}, weeks{CalendarTime::Weeks, CalendarTime::Weeks},
        days{CalendarTime::DaysInAWeek, CalendarTime::DaysInAWeek},
        wedges{SpinWheelPrizes::WedgeCount, SpinWheelPrizes::WedgeCount}, upToFour{0, 4}; // players see no more
    static const TableKey keys[] = {
        {Items::ItemsSectionHeader, {{"item_id", any}}},
        {Items::ItemsSectionHeader, {{"coll_id", any}, {"item_rank", endless}}},
        {Items::CompleteCollectionSectionHeader, {{"coll_id", any}}},
        {Items::ItemDepartmentsSectionHeader, {{"dpt_id", any}}},
        {"WARDROBE SLOTS", {{"slot_offer_id", any}}},
        {"PIGGY BANK", {{"piggy_id", {0, 3}}}},
        {"POPUP PRIORITIES", {{"popup_name", any}}},
        {"RV MINI GAME GIFTS", {{"placement", any}}},
        {Lessons::DialogsSectionHeader, {{"event", any}}},
        {Lessons::InitialBalanceSectionHeader, {{"currency", any}}},
        {Lessons::TaskTriggersSectionHeader, {{"episode_id", any}, {"option_id", any}}},
        {Lessons::OnboardingSectionHeader, {{"order", any}}},
        {Lessons::FeaturesReleaseSectionHeader, {{"feature", any}}},
        {Lessons::CaseProgressionSectionHeader, {{"case_id", any}}},
        {Lessons::ReducedCaseDifficultiesSectionHeader, {{"episode_id", any}}},
        {Orders::TasksSettingsHeader, {{"episode_id", endless}, {"option_id", any}}},
        {Orders::EpisodeSettingsHeader, {{"episode_id", endless}, {"option_id", any}}},
        {Story::StoryDialogsSectionHeader, {{"story_id", any}, {"text_id", any}}},
        {Story::StoryTriggersSectionHeader, {{"trigger", any}, {"trigger_id", any}}}, // only one story can begin then
        {Story::StoryCharactersSectionHeader, {{"char_id", any}}},
        {Calendar::DailyCalendarSettingsHeader, {{"rc_id", weeks}, {"option_id", days}}},
        {Calendar::WeeklyCalendarHeader, {{"rc_id", weeks}}},
        {Challenge::ChallengesOptionsSectionHeader, {{"dc_id", any}, {"option_id", {3, 3}}}},
        {Challenge::ChallengesTasksSectionHeader, {{"chall_id", any}}},
        {Challenge::ChallengesConfigsSectionHeader, {{"dc_id", any}}},
        {Challenge::PiggyChallengesSectionHeader, {{"chall_id", any}}},
        {Challenge::LateChallengesSectionHeader, {{"chall_id", any}}},
        {Notes::NotificationsSectionHeader, {{"notif_id", any}}},
        {Book::SketchbookSettingsHeader, {{"sketch_id", any}}},
        {Book::SketchbookSettingsHeader, {{"sb_id", endless}, {"page_id", any}, {"option_id", upToFour}}},
        {Book::SketchbookSettingsHeader, {{"sb_id", endless}, {"set_id", endless}, {"sketch_id", any}}},
        {Book::SketchbookPageRewardsHeader, {{"sb_id", any}, {"page_id", any}}},
        {Book::SketchbookRewardsHeader, {{"sb_id", any}}},
        {Shop::CoinsOfferSettingsSectionHeader, {{"offer_id", upToFour}}},
        {Shop::GemsOfferSettingsSectionHeader, {{"offer_id", upToFour}}},
        {Shop::StoreBundlesSectionHeader, {{"offer_id", upToFour}}},
        {Shop::OOESettingsSectionHeader, {{"offer_id", endless}}},
        {Shop::EnergyRefillOffersSectionHeader, {{"offer_id", {3, 3}}}}, // three: for gems, for a video, and free
        {Shop::LimitedTimeOffersSectionHeader, {{"offer_id", any}, {"option_id", any}}},
        {Shop::DailyDealsSectionHeader, {{"offer_id", any}, {"option_id", any}}},
        {Shop::SampleStoreSectionHeader, {{"offer_id", any}, {"option_id", any}}},
        {Shop::GoodyBagsSectionHeader, {{"offer_id", any}, {"option_id", any}}},
        {Shop::GoodyBagsPricingSectionHeader, {{"offer_id", any}}},
        {Shop::PersonalOffersSettingsSectionHeader, {{"offer_id", any}, {"trigger", any}}},
        {Shop::PersonalOffersOptionsSectionHeader, {{"offer_id", any}, {"option_id", endless}}},
        {Shop::PapOffersSectionHeader, {{"offer_id", any}, {"trigger", any}}},
        {Shop::PapOptionsSectionHeader, {{"offer_id", any}, {"option_id", endless}}},
        {Wheel::WheelConfigsSectionHeader, {{"gs_id", any}, {"wedge_id", wedges}}},
        {Wheel::WedgeConfigsSectionHeader, {{"wedge_id", wedges}}},
        {Wheel::WheelTypesSectionHeader, {{"gs_id", any}}},
        {Wheel::EpisodeConfigSectionHeader, {{"spin_id", endless}}},
    };
    return keys;
}

std::span<const RowReference> RowReferences() {
    static const RowReference references[] = {
        {{"coll_id", "item_rank"}, Items::ItemsSectionHeader, {"coll_id", "item_rank"}},
        {{"coll_id", "ranks"}, Items::ItemsSectionHeader, {"coll_id", "item_rank"}},
        {{"item_type", "item_rank"}, Items::ItemsSectionHeader, {"item_type", "item_rank"}},
        {{"d7_item_type", "d7_item_rank"}, Items::ItemsSectionHeader, {"item_type", "item_rank"}},
        {{"rv_item_type", "rv_item_rank"}, Items::ItemsSectionHeader, {"item_type", "item_rank"}},
        {{"dpt_id", "item_type", "item_rank"}, Items::ItemsSectionHeader, {"dpt_id", "item_type", "item_rank"}},
        {{"episode_id", "option_trigger"}, Orders::TasksSettingsHeader, {"episode_id", "option_id"}},
        {{"episode_release", "task_release"}, Orders::TasksSettingsHeader, {"episode_id", "option_id"}},
        {{"task_episode_id", "task_option_id"}, Orders::TasksSettingsHeader, {"episode_id", "option_id"}},
        {{"max_episode_id", "max_task_option"}, Orders::TasksSettingsHeader, {"episode_id", "option_id"}},
        {{"sb_id", "page_id"}, Book::SketchbookSettingsHeader, {"sb_id", "page_id"}},
    };
    return references;
}

std::span<const RowNeed> RowNeeds() {
    static const RowNeed needs[] = {
        {{"coll_id"}, Items::ItemsSectionHeader, Items::CompleteCollectionSectionHeader},
        {{"episode_id"}, Orders::TasksSettingsHeader, Orders::EpisodeSettingsHeader},
        {{"dc_id"}, Challenge::ChallengesOptionsSectionHeader, Challenge::ChallengesConfigsSectionHeader},
        {{"sb_id", "page_id"}, Book::SketchbookSettingsHeader, Book::SketchbookPageRewardsHeader},
        {{"sb_id"}, Book::SketchbookSettingsHeader, Book::SketchbookRewardsHeader},
        // Without these rows, a day, a story, an offer or a bag never appears.
        {{"dc_id"}, Challenge::ChallengesConfigsSectionHeader, Challenge::ChallengesOptionsSectionHeader},
        {{"story_id"}, Story::StoryDialogsSectionHeader, Story::StoryTriggersSectionHeader},
        {{"offer_id"},
         Shop::PersonalOffersSettingsSectionHeader,
         Shop::PersonalOffersOptionsSectionHeader,
         "po_active"},
        {{"offer_id"}, Shop::PapOffersSectionHeader, Shop::PapOptionsSectionHeader, "pap_active"},
        {{"offer_id"}, Shop::GoodyBagsPricingSectionHeader, Shop::GoodyBagsSectionHeader},
    };
    return needs;
}

std::span<const Trigger> Triggers() {
    static constexpr Trigger triggers[] = {
        {"episode_started", Orders::TasksSettingsHeader, "episode_id"},
        {"episode_id", Orders::TasksSettingsHeader, "episode_id"},
        {"sb_option_completed", Book::SketchbookSettingsHeader, "sketch_id"},
        {"sketch_id", Book::SketchbookSettingsHeader, "sketch_id"},
        {"outfit_complete", Book::SketchbookSettingsHeader, "outfit_id"},
        {"sb_started", Book::SketchbookSettingsHeader, "sb_id"},
        {"sb_complete", Book::SketchbookSettingsHeader, "sb_id"},
    };
    return triggers;
}
