#include "Domains/Configuration/ConfigurationService.h"
#include "Domains/Configuration/LocalValues.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/TestFolder.h"
#include "platform/remote/LocalRemoteConfiguration.h"
#include "tools/tests/Slowness.h"

#include <chrono>
#include <iostream>

// The game's own sheets and values.
struct GameContent {
    std::vector<std::filesystem::path> Before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    ~GameContent() { ContentFolders::Set(Before); }
};

// Counts only the mistakes in rows. The tests' sheets leave out tables and columns that they don't need.
static auto RowFaults(const SheetFaults& faults) {
    return std::ranges::count_if(faults, [](auto& fault) { return !fault.contains("\" is missing"); });
}

struct Settings {
    Services Scope;
    LocalRemoteConfiguration& Remote;
    ConfigurationService& Service;
    explicit Settings(LocalRemoteConfiguration::Values (*values)(), bool fromServer = true)
        : Remote(Scope.Add<LocalRemoteConfiguration, IRemoteConfiguration>(values)),
          Service((Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>(),
                   Scope.Add<ConfigurationService>())) {
        Scope.Start();
        if (fromServer) Service.LoadRemoteData(Remote);
        else Service.LoadLocalData();
    }
    template <class T> T Get() { return ConfigurationParsingUtils::GetConfigurationObject<T>(Remote); }
};

TEST_CASE_FIXTURE(GameContent, "the settings in the sheets arrive as remote values") {
    LogCatcher log;
    Settings settings(ReadLocalValues);
    CHECK(settings.Service.EnergyBarSetting() == EnergyBarSetting{1, 120, 100, 15});
    CHECK(settings.Service.MaxWardrobeSlots() == 5);
    CHECK(settings.Service.GetWardrobeSlotSetting(3)->ItemSlotA == 134);
    CHECK(!settings.Service.GetWardrobeSlotSetting(99));
    CHECK(settings.Service.GetPopupPriority(PopupType::Calendar, -1) == 40);
    CHECK(settings.Service.GetRvMiniGameRewards("Challenge")->front() ==
          RvMiniGameReward{ItemCollectionGroupType::Energy, 2});
    CHECK(settings.Service.MediationConfiguration().GetRvCapSetting("tidy_up")->DailyCap == 5);
    CHECK(!settings.Service.IsTaskPanelEnabled());

    SheetFaults faults;
    auto compare = [&]<class T>(T parsed) { CHECK(settings.Get<T>() == parsed); };
    auto items = ItemConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("AllCollectionsNew"), faults);
    CHECK(settings.Get<ItemCollectionsConfiguration>().CaseItemConfigurations == items.CaseItemConfigurations);
    CHECK(settings.Get<ItemCollectionsConfiguration>().GoodyBagsItemConfigurations ==
          items.GoodyBagsItemConfigurations);
    compare(TasksConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("TasksNew"), faults));
    compare(StorylineConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("StorylineNew"), faults));
    compare(FtueConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("FtueNew"), faults));
    compare(DailyCalendarConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("CalendarNew"), faults));
    compare(DailyChallengeConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("DailyChallengeNew"), faults));
    compare(NotificationConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("NotificationsNew"), faults));
    compare(SketchBookConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("SketchbookNew"), faults));
    compare(SpinWheelConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("SpinWheelsNew"), faults));
    auto store = StoreConfigurationParser().ParseMultiDataSetConfiguration(OpenSheet("StoreNew"), faults);
    CHECK(!store.CaseRefillOffers.RvRefill); // these two are only in values.json
    store.CaseRefillOffers = {CaseRefillOfferSetting{true, 1800}};
    store.InAppOffersExpiryDays = 7;
    compare(store);
    CHECK(faults.empty());
    CHECK_MESSAGE(log.Lines().empty(), log.Lines().front());
}

TEST_CASE_FIXTURE(GameContent, "without remote values, a service reads its own sheet") {
    Settings settings([] { return LocalRemoteConfiguration::Values(); }, false);
    CHECK(settings.Service.IsLoaded());
    CHECK(settings.Service.EnergyBarSetting() == EnergyBarSetting{1, 120, 100, 15});
    CHECK(settings.Service.MaxWardrobeSlots() == 0); // only values.json has this setting
    CHECK(settings.Service.IsTaskPanelEnabled());
    settings.Service.LoadRemoteData(settings.Remote); // too late: the settings are already loaded
    CHECK(settings.Service.EnergyBarSetting().MaxEnergy == 100);
}

TEST_CASE_FIXTURE(GameContent, "all sheets can be exported for a server") {
    auto configurations = *ConfigurationParsingUtils::ParseAllConfigsToComplexJsonsAsync().State()->Value;
    CHECK(configurations.size() == 11);
    JsonDocument general(configurations.at("GeneralConfiguration"));
    CHECK(general.Root().Member("EnergyBarSetting")->Text() ==
          R"({"EnergyAmount":1,"ChargePerSecond":120,"MaxEnergy":100,"RefillWithGemsCost":15})");
}

TEST_CASE("a mistake in the calendar or the wheels leaves all other rows intact") {
    SheetFaults faults;
    auto calendar = DailyCalendarConfigurationParser().ParseMultiDataSetConfiguration(
        {"Calendar", "DAILY CALENDAR SETTINGS / SLOT OUTPUTS / RV OUTPUTS,,,,,,,WEEKLY CALENDAR\n"
                     "rc_id,rc_name,option_id,coins,d7_item_type,d7_item_rank,,rc_id\n"
                     "1,a,1,-5,3,2,,1\n1,a,2,,99,,,x\n1,a,,,,,,\n"},
        faults);
    CHECK(calendar.DailyCalendarSettings ==
          std::vector<DailyCalendarSettings>{{.Id = 1,
                                              .Name = "a",
                                              .OptionId = 1,
                                              .Coins = -5,
                                              .D7ItemType = ItemCollectionGroupType::CaseItems,
                                              .D7ItemRank = 2},
                                             {.Id = 1, .Name = "a", .OptionId = 2}});
    CHECK(calendar.WeeklyCalendarSettings.size() == 1);

    auto wheels = SpinWheelConfigurationParser().ParseMultiDataSetConfiguration(
        {"Wheels",
         "GS REWARDS,,,,,,,GS TYPES,,\ngs_id,wedge_id,gems,item_id,item_amount,item_id_1,item_amount_1,"
         "gs_id,type,usd_cost\nIAP,1,,14,5,9,100,1,Premium,4.99\n3,2,10,,,9,100,2,free,\nnobody,3,,,,,,3,,\n"},
        faults);
    REQUIRE(wheels.WheelConfigs.size() == 2);
    CHECK(wheels.WheelConfigs[0] ==
          SpinWheelWedgeConfig{.WheelType = SpinWheelType::Premium, .WedgeId = 1, .ItemReward = ItemIdAmount{14, 5}});
    CHECK(wheels.WheelConfigs[1].WheelType == SpinWheelType::Episodes);
    CHECK(wheels.WheelConfigs[1].ItemReward == ItemIdAmount{9, 100});
    REQUIRE(wheels.SpinTypeConfigs.size() == 2);
    CHECK(wheels.SpinTypeConfigs[0].UsdCost->Text() == "4.99");
    CHECK(!wheels.SpinTypeConfigs[1].UsdCost);
    CHECK(RowFaults(faults) == 4);
}

TEST_CASE("the cells of a catalogue row decide which kind of item it is") {
    struct {
        const char *Cells, *Kind;
    } cases[] = {
        // department, group, output, price to skip
        {"5,3,5,12", "case"},    {"5,10,5,12", "plain"},  {"7,10,1,", "bag"},      {"2,,3,0", "pack"},
        {"1,11,3,0", "booster"}, {"1,12,3,8", "case"},    {"1,12,,", "booster"},   {"5,3,4,", "plain"},
        {"5,13,5,12", "case"},   {"x,3,5,12", "nothing"}, {"5,3,5,12.5", "plain"}, {"5,3,x,0", "plain"},
    };
    for (auto& test : cases) {
        CAPTURE(test.Cells);
        SheetFaults faults;
        auto items = ItemConfigurationParser().ParseMultiDataSetConfiguration(
            {"Items", "ALL ITEM COLLECTIONS - SETTINGS / VALUES / CASE SETTINGS,,,,,,,\n"
                      "dpt_id,item_type,case_output,skip_recharge_gems,coll_id,item_id,"
                      "output_item_ids,output_item_weights\n" +
                          std::string(test.Cells) + ",Shirts,4,\"8,9,10\",\"50,30\"\n"},
            faults);
        std::vector<CaseSpawnData> outputs = {{8, 50}, {9, 30}, {10, 100}};
        std::string kind;
        for (auto& item : items.CaseItemConfigurations) kind += item.CaseSpawnData == outputs ? "case" : "?";
        for (auto& item : items.GiftPackItemConfigurations) kind += item.CaseSpawnData == outputs ? "pack" : "?";
        for (auto& item : items.GoodyBagsItemConfigurations) kind += item.CaseSpawnData == outputs ? "bag" : "?";
        for (auto& item : items.BoosterItemConfigurations) kind += item.ID == 4 ? "booster" : "?";
        for (auto& item : items.ItemConfigurations) kind += item.ID == 4 ? "plain" : "?";
        CHECK(kind == (RowFaults(faults) ? "" : test.Kind));
        CHECK(RowFaults(faults) == (std::string(test.Kind) == "nothing"));
    }
}

TEST_CASE("orders are sorted into their episodes") {
    SheetFaults faults;
    auto tasks = TasksConfigurationParser().ParseMultiDataSetConfiguration(
        {"Tasks", "TASK SETTINGS / TASK ITEM 1 / TASK ITEM 2 / TASK REWARDS / DPT OVERRIDES,,,,,,,,,,"
                  "EPISODE SETTINGS / REWARDS,,,,,\n"
                  "episode_id,option_id,dpt_id,coins,xp,coll_id_1,coll_id_2,item_rank_1,item_amount_1,,"
                  "episode_id,option_id,item_id,item_amount,rv_item_type,rv_item_rank\n"
                  "2,3,Outfit,5,1,Shirts,,4,1,,2,2,14,2,5,3\n"
                  "1,1,Outfit,5,1,,,,,,2,1,9,,,\n"
                  "2,1,Outfit,,1,,,,,,7,1,,,,\n"
                  "2,2,Outfit,5,1,,,,,,,,,,,\n"},
        faults);
    REQUIRE(tasks.EpisodeSettings.size() == 3);
    auto& second = tasks.EpisodeSettings[0];
    CHECK(second.EpisodeId == 2);
    REQUIRE(second.TaskSettings.size() == 2); // one has no coins
    CHECK(second.TaskSettings[1].OptionId == 3);
    CHECK(second.TaskSettings[1].CollectionTypesOverrides == std::vector{ItemCollectionType::Shirts});
    CHECK(second.TaskSettings[1].RequiredTaskItemsConfig == std::vector<ItemRankAmount>{{4, 1}});
    CHECK(second.RewardsSetting[0].ItemRewards->empty()); // a reward without an amount is left out
    CHECK(second.RvItemType == ItemCollectionGroupType::EnergyPacks);
    CHECK(second.RvItemRank == 3);
    CHECK(tasks.EpisodeSettings[2].TaskSettings.empty());
    CHECK(RowFaults(faults) == 1);
}

TEST_CASE("an item whose place on the board can't be read is left out, not put somewhere else") {
    for (std::string cell : {"4,", ",", "1 2,3", "2;4", "99999999999,3", "-1,2", "1,2,3", ""}) {
        CAPTURE(cell);
        SheetFaults faults;
        auto lessons = FtueConfigurationParser().ParseMultiDataSetConfiguration(
            {"Lessons", "ITEM INVENTORY,,\nitem_name,item_id,x_y\nhanger,82,\"" + cell + "\"\nshirt,84,\" 2, 4\"\n"},
            faults);
        CHECK(lessons.InitialBoardItems == std::vector<FtueBoardItemSetting>{{"shirt", 84, {2, 4}}});
        CHECK(RowFaults(faults) == 1);
    }
}

TEST_CASE("broken values are logged, and all others still count") {
    LogCatcher log;
    Settings settings([]() -> LocalRemoteConfiguration::Values {
        return {{"EnergyBarSetting", R"({"MaxEnergy": 70, "ChargePerSecond": "soon"})"},
                {"WardrobeSlotSettings", R"({"OfferId": 1})"},
                {"PiggyBankSettings", "[{]"},
                {"MaxWardrobeSlots", "7"},
                {"PopupPriorities", R"([{"PopupType": 0, "Priority": 3}, {"PopupType": "calendar", "Priority": 4}])"}};
    });
    CHECK(settings.Service.IsLoaded());
    CHECK(settings.Service.EnergyBarSetting() == EnergyBarSetting{0, 0, 70, 0});
    CHECK(settings.Service.WardrobeSlotSettings().empty());
    CHECK(settings.Service.MaxWardrobeSlots() == 7);
    CHECK(settings.Service.GetPopupPriority(PopupType::Calendar, -1) == 4);
    std::string lines;
    for (auto& line : log.Lines()) lines += line + "\n";
    for (const char* part : {"EnergyBarSetting: EnergyBarSetting.ChargePerSecond cannot take \"soon\"",
                             "Remote value WardrobeSlotSettings: ", "Remote value PiggyBankSettings: ",
                             "the same key, so this one is dropped: {\"PopupId\":0,\"PopupType\":0,\"Priority\":3}"})
        CHECK_MESSAGE(lines.contains(part), part, " in ", lines);
}

TEST_CASE("settings are read from texts") {
    using Utils = ConfigurationParsingUtils;
    CHECK(Utils::ConvertToCustomClass<FeatureFlagsConfiguration>({{"RvStoreDiscount", "True"}, {"Other", "1"}}) ==
          FeatureFlagsConfiguration{true, true});
    CHECK(Utils::DeserializeJson<std::vector<int32_t>>("[1,2]") == std::vector{1, 2});
    LogCatcher log;
    CHECK(Utils::DeserializeJson<int32_t>("hello") == 0);
    CHECK(log.Lines().size() == 1);
}

TEST_CASE("without one of the sheets, only its own values are missing") {
    TestFolder folder;
    std::filesystem::copy(OTTILIE_SOURCE "/content/sheets", folder.Path / "sheets");
    std::filesystem::copy(OTTILIE_SOURCE "/content/values", folder.Path / "values");
    std::filesystem::remove(folder.Path / "sheets/GeneralNew.csv");
    auto before = ContentFolders::Set({folder.Path});
    LogCatcher log;
    auto values = ReadLocalValues();
    ContentFolders::Set(before);
    CHECK(!values.contains("EnergyBarSetting"));
    CHECK(values.contains("ItemConfigurations"));
    CHECK(values.contains("MaxWardrobeSlots"));
    REQUIRE(log.Lines().size() == 1);
    CHECK(log.Lines()[0].contains("GeneralNew"));
}

TEST_CASE_FIXTURE(GameContent,
                  "the whole configuration is loaded in a moment" * doctest::test_suite("speed") * doctest::skip()) {
    double best = 1000;
    for (int i = 0; i < 5; ++i) {
        auto start = std::chrono::steady_clock::now();
        Settings settings(ReadLocalValues);
        settings.Get<ItemCollectionsConfiguration>();
        settings.Get<TasksConfiguration>();
        settings.Get<StorylineConfiguration>();
        settings.Get<FtueConfiguration>();
        best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() * 1000);
    }
    best /= Slowness();
    std::cout << "configuration: loaded in " << best << " ms, at most 7\n";
    CHECK(best <= 7);
}
