#include "engine/core/ContentFolders.h"
#include "engine/core/Tests/TestFolder.h"
#include "tools/sheets/SheetCheck.h"

static std::string Faults(const std::filesystem::path& content) {
    auto before = ContentFolders::Set({content});
    std::string lines;
    for (auto& fault : CheckSheets()) lines += fault + "\n";
    ContentFolders::Set(before);
    return lines;
}

static void CopyContent(const std::filesystem::path& folder) {
    for (const char* part : {"sheets", "values"})
        std::filesystem::copy(std::filesystem::path(OTTILIE_SOURCE "/content") / part, folder / part);
}

TEST_CASE("the game's sheets have no mistakes") {
    std::string faults = Faults(OTTILIE_SOURCE "/content");
    CHECK_MESSAGE(faults.empty(), faults);
}

TEST_CASE("a mistake in a sheet is named with its place, value and mend") {
    struct {
        const char *File, *Old, *New, *Fault;
    } cases[] = {
        {"TasksNew", "\n1,1,Outfit,Shirts,2,", "\n1,1,Hat,Shirts,2,",
         "TasksNew, line 3, TASK SETTINGS / TASK ITEM 1 / TASK ITEM 2 / TASK REWARDS / DPT OVERRIDES: column "
         "\"dpt_id\" cannot take \"Hat\", it wants one of All, "},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,", "\n1,1,Outfit,Shirts,12,",
         "\"Shirts\": this collection has no item of rank 12"},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,1,", "\n1,1,Outfit,Shirts,2,,",
         "\"item_rank_1\" has \"2\": nothing reads it"},
        {"TasksNew", "\n2,2,Outfit,Pants,4,1,Shirts,2,", "\n2,2,Outfit,Pants,4,1,Pants,2,",
         "a client must not want two ranks of one collection"},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,1,", "\n1,1,Outfit,Shirts,2,3,", "a client takes one of each"},
        {"TasksNew", "\n1,2,Outfit", "\n1,1,Outfit",
         "line 4, TASK SETTINGS / TASK ITEM 1 / TASK ITEM 2 / TASK REWARDS / "
         "DPT OVERRIDES: \"1 / 1\" stands in episode_id a second time"},
        {"TasksNew", "\nepisode_id,option_id,dpt_id", "\nepisode_id,option_id,dpt", "the column \"dpt_id\" is missing"},
        {"FtueNew", "hanger,82,\"2,4\"", "hanger,8222,\"2,4\"",
         "column \"item_id\" has \"8222\": there is no such item_id"},
        {"FtueNew", "hanger,82,\"2,4\"", "hanger,82,\"2;4\"", "column \"x_y\" cannot take \"2;4\""},
        {"FtueNew", "hanger,82,\"2,4\"", "hanger,82,\"4,3\"", "something else lies on this cell"},
        {"FtueNew", "hanger,82,\"2,4\"", "hanger,82,\"2,8\"", "cells go from 0,0 to 6,7"},
        {"FtueNew", ",wardrobe,5,", ",wardrobe,6,", "\"MinWardrobeEpisode\" in values.json must be the same"},
        {"FtueNew", ",ITEM INVENTORY,", ",ITEM INVENTORIES,", "FtueNew: the table \"ITEM INVENTORY\" is missing"},
        {"FtueNew", "second_merge,FTUE_first_merge", "second_merge,\"FTUE_first_merge, first\"",
         "there is no such event_name"},
        {"AllCollectionsNew", "\"10,14\",\"75,25\"", "\"10,14\",\"75,20\"", "the shares must add up to 100"},
        {"AllCollectionsNew", "\"10,14\",\"75,25\"", "\"10,14\",100", "each item of output_item_ids needs a share"},
        {"AllCollectionsNew", "30,\"88,98\"", "2000000000,\"88,98\"", "a case holds up to 1000 items"},
        {"AllCollectionsNew", "\"50,50\",4,450,1800,", "\"50,50\",4,450,,", "at least 1 second in round1_charge_sec"},
        {"DailyChallengeNew", "\n1,1,SpawnItems,", "\n1,1,SpinWheels,", "turns of the wheel aren't counted"},
        {"GeneralNew", "1,100,120,15,,1", "1,100,0,15,,1", "energy needs at least 1 second"},
        {"GeneralNew", "1,100,120,15,,1", "1,100,120,15,7,1", "\"7\" belongs to no table"},
        {"GeneralNew", "40,calendar", "40,kalender", "column \"popup_name\" cannot take \"kalender\""},
        {"StoreNew", "STORE SECTIONS,,,", "STORE SECTIONS,,,\"", "StoreNew, line 1: a quote is not closed"},
    };
    for (auto& test : cases) {
        CAPTURE(test.New);
        TestFolder folder;
        CopyContent(folder.Path);
        auto file = folder.Path / "sheets" / (std::string(test.File) + ".csv");
        std::string text = *ReadFile(file);
        size_t place = text.find(test.Old);
        REQUIRE(place != text.npos);
        WriteFile(file, text.replace(place, std::strlen(test.Old), test.New));
        std::string faults = Faults(folder.Path);
        CHECK_MESSAGE(faults.contains(test.Fault), test.Fault, "\nin\n", faults.substr(0, 2000));
    }
    TestFolder folder;
    CopyContent(folder.Path);
    std::filesystem::remove(folder.Path / "sheets/AllCollectionsNew.csv");
    CHECK(Faults(folder.Path).contains("sheets/AllCollectionsNew.csv"));
}
