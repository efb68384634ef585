/*
 * Tests the check of the designers' tables from both sides: it must stay silent about the game's
 * own content and about harmless changes, and it must name each mistake that is planted in a copy.
 * Most cases take the same path: CopyContent fills a temporary folder, Spoil or a direct write
 * changes a file there, and Faults runs CheckSheets on it and returns the messages as one text.
 * The last case runs the check as a separate program, several times over the same folder. Expected
 * messages are written out here, so a new wording in the check must be repeated in these tables.
 */
#include "engine/core/ContentFolders.h"
#include "engine/core/Csv.h"
#include "engine/core/Tests/TestFolder.h"
#include "tools/sheets/SheetCheck.h"

#include <sstream>

// CheckSheets takes its input from the shared ContentFolders, so the folder is set for the call
// and the earlier ones are put back for later tests. Each fault ends with a line break, and an
// empty text means that there was none.
static std::string Faults(const std::filesystem::path& content) {
    auto before = ContentFolders::Set({content});
    std::string lines;
    for (auto& fault : CheckSheets()) lines += fault + "\n";
    ContentFolders::Set(before);
    return lines;
}

// Copies only the files directly inside the two folders, because copy without options does not go
// deeper. It also doesn't overwrite, so the target must not have these files yet.
static void CopyContent(const std::filesystem::path& folder) {
    for (const char* part : {"sheets", "values"})
        std::filesystem::copy(std::filesystem::path(OTTILIE_SOURCE "/content") / part, folder / part);
}

// Makes a mistake in the game's own content. Returns false if designers have changed that place since the test was
// written.
static bool Spoil(std::string& text, std::string_view old, std::string_view with) {
    // Only the first match is replaced, so an old text needs enough of its neighbouring cells to
    // be found nowhere earlier. A line break at its start ties it to the beginning of a row.
    size_t place = text.find(old);
    // FAIL_CHECK records the failure and goes on, so one outdated text doesn't hide the results of
    // the other cases.
    if (place == text.npos) FAIL_CHECK("The content no longer has \"", old, "\"; name its new text in this test");
    else text.replace(place, old.size(), with);
    return place != text.npos;
}

TEST_CASE("the game's sheets have no mistakes") {
    std::string faults = Faults(OTTILIE_SOURCE "/content");
    CHECK_MESSAGE(faults.empty(), faults);
}

// Line 3 is the first row of every table. Each of its cells gets a text of its own.
static std::map<std::string, std::string> SpoilLine3(const std::filesystem::path& sheets, const std::string& start) {
    std::map<std::string, std::string> columns; // by the new texts: the columns that got them
    for (auto& file : std::filesystem::directory_iterator(sheets)) {
        std::istringstream text(*ReadFile(file));
        std::string titles, names, old, spoilt;
        // The old third line is read only to be dropped. What remains in the stream is written
        // back unchanged below. This counts plain lines, so none of the first three may have a
        // line break inside a quoted cell.
        std::getline(text, titles), std::getline(text, names), std::getline(text, old);
        for (auto& name : ParseCsvLine(names)) {
            // The number grows with the map over all files, so no text occurs twice: with "?" the
            // first column gets "?100" and the next one "?101". A column without a name stays
            // empty and isn't counted.
            auto cell = name.empty() ? "" : start + std::to_string(columns.size() + 100);
            spoilt += cell + ",";
            if (!name.empty()) columns[cell] = name;
        }
        // Takes away the comma after the last cell, which would otherwise add a column to the row.
        spoilt.pop_back();
        WriteFile(file, titles + "\n" + names + "\n" + spoilt + "\n" + std::string(std::istreambuf_iterator(text), {}));
    }
    return columns;
}

// Finds the accepting columns by elimination: a column whose planted text is not named in a fault
// must have taken it. The "-" round plants texts such as "-100", so a number column without a
// lower limit would show up as well.
TEST_CASE("only columns for free texts and for names of pictures take anything") {
    for (auto* start : {"?", "-"}) { // neither a word nor a number that another column takes
        TestFolder folder;
        CopyContent(folder.Path);
        auto columns = SpoilLine3(folder.Path / "sheets", start);
        auto faults = Faults(folder.Path);
        // Several tables can have a column of the same name. It is listed once, and it is enough
        // that one of them accepts the text.
        std::set<std::string> accepting;
        for (auto& [cell, name] : columns)
            if (!faults.contains("column \"" + name + "\" has \"" + cell + "\"")) accepting.insert(name);
        // The set is sorted, so the expected list must be in alphabetical order. A space follows
        // every name, also the last.
        std::string names;
        for (auto& name : accepting) names += name + " ";
        INFO("If a new column may hold any text, add it to this list. Otherwise tools/sheets/Columns.cpp needs another "
             "rule for it.");
        CHECK(names ==
              "chall_icon chall_text char_id char_name coll_display_name coll_name design_text dpt_icon dpt_name "
              "item_display_name item_name lobby_title lt_badge lt_title notif_name offer_name option_display_name "
              "option_name page_display_name page_name po_badge_text po_title popup_text popup_title rc_name "
              "ribbon_text sb_name section_title square_ids text title ");
    }
}

TEST_CASE("a mistake in a sheet is named with its place, value and fix") {
    // Each case replaces Old by New in one sheet, and Fault must be a part of what the check then
    // says. The fault can be far from the change: a sale value raised to 555 is reported at the
    // next rank, whose 110 is now too low, and a new wardrobe episode in FtueNew is reported for
    // values.json. Some messages carry a sum: 50% raised to 80% makes 130% of 100%. The byte \xE9
    // with a "w" behind it is not valid UTF-8, which stands for a file in an older encoding.
    struct {
        // File is the name without folder and ending. A Fault that stops before a line number or a
        // list of choices lets those change with the content.
        const char *File, *Old, *New, *Fault;
    } cases[] = {
        {"TasksNew", "\n1,1,Outfit,Shirts,2,", "\n1,1,Hat,Shirts,2,",
         "TasksNew, line 3, TASK SETTINGS / TASK ITEM 1 / TASK ITEM 2 / TASK REWARDS / DPT OVERRIDES: column "
         "\"dpt_id\" has \"Hat\": write one of All, "},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,", "\n1,1,Outfit,Shirts,12,",
         "VALUES / CASE SETTINGS has coll_id Shirts and item_rank 12"},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,1,", "\n1,1,Outfit,,,,", "column \"coll_id_1\" is empty"},
        {"TasksNew", ",Shirts,2,1,20,9,", ",Shirts,2,,20,9,", "\"item_rank_2\" has \"2\": nothing reads it"},
        {"TasksNew", "\n2,2,Outfit,Pants,4,1,Shirts,2,", "\n2,2,Outfit,Pants,4,1,Pants,2,",
         "a client must not want two ranks of one collection"},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,1,", "\n1,1,Outfit,Shirts,2,3,", "a client takes one of each"},
        {"TasksNew", "\n1,2,Outfit", "\n1,1,Outfit", "another row has episode_id 1, option_id 1, too"},
        {"TasksNew", "\nepisode_id,option_id,dpt_id", "\nepisode_id,option_id,dpt", "the column \"dpt_id\" is missing"},
        {"TasksNew", "\nepisode_id,option_id,dpt_id", "\nepisode_id,option_id,dpt",
         "the check doesn't know the column \"dpt\""},
        {"TasksNew", ",13,1,15,1,146,1,27,1,", ",13,1,15,1,146,1,178,1,",
         "column \"coll_id_1\" has \"HairBrushes\": no case that players surely have in episode 17 gives it"},
        {"TasksNew", "\n40,1,", "\n9999,1,", "episode_id: there is no "},
        {"TasksNew", "\n1,1,Outfit,Shirts,2,", "\n1,1,Outfit,Pants,2,",
         "column \"coll_id_1\" has \"Pants\": CASE PROGRESSION in FtueNew keeps the case from"},
        {"TasksNew", "\n1,3,Outfit,Pants,3,", "\n1,3,Outfit,Pants,4,", "this needs 8 free cells, and they have only 7"},
        {"TasksNew", "\n1,5,Outfit,Pants,4,", "\n1,5,Outfit,Pants,5,", "choose 4 at most in episode 1"},
        {"FtueNew", ",85,1,2,14,", ",,,,,", "this needs 4 free cells, and they have only 3"},
        {"FtueNew", ",Energy,100,", ",,,", "FtueNew, CURRENCY INVENTORY: no row has the currency Energy"},
        {"FtueNew", "hanger,82,\"2,4\"", "hanger,8222,\"2,4\"",
         "column \"item_id\" has \"8222\": there is no such item_id"},
        {"FtueNew", "hanger,82,\"2,4\"", "hanger,82,\"4,3\"", "something else is on this cell"},
        {"FtueNew", ",wardrobe,5,", ",wardrobe,6,", "\"MinWardrobeEpisode\" in values.json must be the same"},
        {"FtueNew", ",store,3,", ",sketchbook,3,", "no row has the feature store"},
        {"FtueNew", ",1,2,1,,1,", ",1,2,2,,1,", "an order can only wait for one with a lower option_id"},
        {"FtueNew", "third_merge,second_merge,", "third_merge,FTUE_first_case,",
         "a lesson can only wait for one with a lower order"},
        {"FtueNew", ",5,\"2,5\",1,3,1,", ",,,,,,", "nothing opens the cell 2,5 of the board"},
        {"FtueNew", ",ITEM INVENTORY,", ",ITEM INVENTORIES,", "FtueNew: the table \"ITEM INVENTORY\" is missing"},
        {"FtueNew", "second_merge,FTUE_first_merge", "second_merge,\"FTUE_first_merge, first\"",
         "there is no such event_name"},
        {"FtueNew", "\n1,FTUE_tutorial_started,", "\n1,FTUE_first_case,", "no row has the event FTUE_tutorial_started"},
        {"AllCollectionsNew", "\"10,14\",\"75,25\"", "\"10,14\",\"75,20\"", "the shares must add up to 100"},
        {"AllCollectionsNew", "\"10,14\",\"75,25\"", "\"10,14\",100", "each item of output_item_ids needs a share"},
        {"AllCollectionsNew", "30,\"88,98\"", "30,\"88,85\"", "gives the same thing again, without an end"},
        {"AllCollectionsNew", "\"50,50\",4,450,1800,", "\"50,50\",4,450,,", "at least 1 second in round1_charge_sec"},
        {"AllCollectionsNew", ",Wallets,Pocket Money,5,", ",Wallets,Pocket Money,6,",
         "has coll_id Wallets and item_rank 6"},
        {"AllCollectionsNew", ",Cosy Sweater,55,55,", ",Cosy Sweater,55,555,",
         "column \"sale_value\" has \"110\": the rank below it has more, 555 in line "},
        {"AllCollectionsNew", "Glitter Bag,80,80,,6,4,", "Glitter Bag,80,80,,6,9,",
         "column \"output_item_ids\" has \"9\": there is no such offer_id in StoreNew, GOODY BAGS"},
        {"CalendarNew", "\n2,In the Swing,4,,,4,1,", "\n2,In the Swing,4,,,4,,", "it needs the cell item_rank, too"},
        {"CalendarNew", "\n1,Fresh Start,1,50,", "\n1,Fresh Start,1,,", "this row gives nothing"},
        {"CalendarNew", "\n2,In the Swing,5,", "\n2,In the Swing,8,", "rc_id 2, option_id: there is no 5"},
        {"CalendarNew", "\n4,Curtain Up,7,", "\n5,Curtain Up,7,", "rc_id: 5 is too many"},
        {"DailyChallengeNew", "\n2,1,CompleteMerges,", "\n1,4,CompleteMerges,", "dc_id 1, option_id: 4 is too many"},
        {"DailyChallengeNew", "\n1,1,SpawnItems,", "\n1,1,SpinWheels,", "turns of the wheel aren't counted"},
        {"DailyChallengeNew", ",piggy,,1,,", ",piggy,,1,2,", "a chest can't give turns of the wheel"},
        {"GeneralNew", "1,100,120,15,,1", "1,100,120,15,7,1", "\"7\" belongs to no table"},
        {"GeneralNew", "1,100,120,15,,1", ",,,,,1", "GeneralNew, ENERGY BAR: without a row, energy never comes back"},
        {"SketchbookNew", ",2,350,8,50,3,8,31,2,29,2", ",,,,,,,,,,",
         "SketchbookNew, SKETCHBOOK REWARDS: no row has sb_id 2, but SketchbookNew, line "},
        {"SketchbookNew", "\n3,Salt and Sun,1,boat_day,1,", "\n2,City Classics,3,boat_day,5,",
         "sb_id 2, page_id 3, option_id: 5 rows are too many; the game shows no more than 4"},
        {"SpinWheelsNew", "\nepisodes,8,", "\nepisodes,7,", "gs_id episodes, wedge_id: there is no 8"},
        {"SpinWheelsNew", ",2,4,2,1", ",2,4,2,2", "write less than in episodes"},
        {"StoreNew", ",GEMS,", ",Gems,", "has \"Gems\": write one of RV, FREE, COINS, GEMS"},
        {"StoreNew", ",48,50%,", ",48,80%,", "dh_prob adds up to 130%; it must be 100%"},
        {"StoreNew", ",coupon_lilac,3,20%,", ",coupon_lilac,3,30%,", "all coupons must give the same discount"},
        {"StoreNew", ",2,goody_dotted,,420,", ",2,goody_dotted,,,", "write one into coin_cost or usd_cost"},
        {"StoreNew", ",refill_gems,15,", ",refill_gems,0,", "write a price of at least 1"},
        {"StoreNew", ",#8E1546,7,1,,", ",#8E1546,7,1,3,", "an offer can only wait for one with a lower offer_id"},
        {"StoreNew", ",6,TRUE,TRUE,#FFFFFF,#8E1546,", ",6,FALSE,TRUE,#FFFFFF,#8E1546,",
         "column \"offer_dependency\" has \"1\": only players who buy that offer see this one, but that offer is off"},
        {"StoreNew", ",3,after_show,After", ",9,after_show,After", "StoreNew, PO OPTIONS: no row has offer_id 9"},
        {"StoreNew", "bundle_window_shopping", "coins_purse", "this is sold already in StoreNew, line "},
        {"StoreNew", "STORE SECTIONS,,,", "STORE SECTIONS,,,\"", "StoreNew, line 1: a quote is not closed"},
        {"StorylineNew", "Good news!", "Good n\xE9ws!", ": the file is saved in an older encoding"},
        {"StorylineNew", ",2,episode_started,5,", ",2,episode_started,3,",
         "another row has trigger episode_started, trigger_id 3, too"},
    };
    for (auto& test : cases) {
        CAPTURE(test.Fault);
        // Every case starts from a new copy, so an earlier mistake can neither cause nor hide the
        // expected fault.
        TestFolder folder;
        CopyContent(folder.Path);
        auto file = folder.Path / "sheets" / (std::string(test.File) + ".csv");
        std::string text = *ReadFile(file);
        // Spoil has already reported the outdated text, and checking an unchanged sheet would only
        // add a second, misleading failure.
        if (!Spoil(text, test.Old, test.New)) continue;
        WriteFile(file, text);
        std::string faults = Faults(folder.Path);
        // The whole text is searched, but only its first 2000 characters are printed, since one
        // mistake can bring many faults with it.
        CHECK_MESSAGE(faults.contains(test.Fault), test.Fault, "\nin\n", faults.substr(0, 2000));
    }
}

TEST_CASE("sheets are taken as spreadsheet programs save them, or their format is named") {
    TestFolder folder;
    CopyContent(folder.Path);
    auto file = folder.Path / "sheets/TasksNew.csv";
    // Read before the marks are added, so the files written in the loop below begin without one.
    auto text = *ReadFile(file);
    // The three bytes are the UTF-8 byte order mark that some programs put at the start of a file.
    // Neither a sheet nor values.json may be refused for it.
    for (auto& marked : {file, folder.Path / "values/values.json"})
        WriteFile(marked, "\xEF\xBB\xBF" + *ReadFile(marked));
    CHECK(Faults(folder.Path) == "");
    for (auto [separator, name] : {std::pair(';', "semicolons"), std::pair('\t', "tabs")}) {
        // This also changes the commas inside quoted cells, which doesn't matter because the check
        // must stop at the format.
        std::ranges::replace(text, ',', separator);
        WriteFile(file, text);
        // Comparing the whole text shows that the wrong separator gives this one message and no
        // further ones about missing tables or columns.
        CHECK(Faults(folder.Path) ==
              Format("TasksNew, line 1: the file has %s between the cells; save it as \"CSV UTF-8\", "
                     "with commas between the cells\n",
                     name));
        // Brings the commas back for the next round, which replaces commas again.
        std::ranges::replace(text, separator, ',');
    }
    // A sheet that is missing altogether must be named by its path.
    std::filesystem::remove(file);
    CHECK(Faults(folder.Path).contains("sheets/TasksNew.csv"));
}

// All changes are made in the same copy and must be accepted together. Some are close to mistakes
// of the table above: offer_id 9 for after_show is a fault while the offer is on, but here the
// same row also turns from TRUE to FALSE, and an offer that is off may be unfinished.
TEST_CASE("notes, new numbers and unfinished offers are no mistakes") {
    TestFolder folder;
    CopyContent(folder.Path);
    struct {
        const char *File, *Old, *New;
    } changes[] = {
        {"NotificationsNew", ",NOTIFICATIONS PROMPT,,", ",NOTIFICATIONS PROMPT,,,,NOTES"},
        {"NotificationsNew", ",3,14,10", ",3,14,10,,\"Ask Ida about 3, 4 and 5.\""},
        {"SketchbookNew", ",left_bank,4,", ",left_bank,5,"},
        {"StoreNew", ",3,coins_handbag,", ",5,coins_handbag,"},
        {"StoreNew", ",3,after_show,After-Show Party,Party,episode_id,10,every_x_eps,6,TRUE,",
         ",9,after_show,After-Show Party,Party,episode_id,10,every_x_eps,6,FALSE,"},
        {"StoreNew", ",Coffee to Go,+20%,", ",Coffee to Go,,"},
        {"StoreNew", ",270,200,40,+50%,", ",270,200,40,,"},
        {"StoreNew", ",#8E1546,7,", ",#8E1546,0,"},
    };
    for (auto& change : changes) {
        auto file = folder.Path / "sheets" / (std::string(change.File) + ".csv");
        // Several changes belong to StoreNew, so the file is read again each time to keep the
        // earlier ones.
        auto text = *ReadFile(file);
        if (Spoil(text, change.Old, change.New)) WriteFile(file, text);
    }
    CHECK(Faults(folder.Path) == "");
}

// The cases go from broken JSON over an unknown name and a value of the wrong type to a name that
// is well formed but matches no place for videos.
TEST_CASE("a mistake in values.json is named") {
    struct {
        const char *Text, *Fault;
    } cases[] = {
        {"{,}", "values.json: JSON, line 1"},
        {R"({"MaxWardrobeSlotz": 5})", "values.json: MaxWardrobeSlotz: nothing reads this"},
        {R"({"MaxWardrobeSlots": "five"})", "values.json: MaxWardrobeSlots: "},
        {R"({"RvCapSettings": [{"PlacementName": "refil_case", "DailyCap": 4}]})",
         "no video is offered at \"refil_case\""},
    };
    TestFolder folder;
    CopyContent(folder.Path);
    for (auto& test : cases) {
        // Each text replaces the whole file, so one folder serves all cases and nothing is left of
        // the case before.
        WriteFile(folder.Path / "values/values.json", test.Text);
        auto faults = Faults(folder.Path);
        CHECK_MESSAGE(faults.contains(test.Fault), test.Fault, "\nin\n", faults);
    }
}

// Runs the check as designers' tools would meet it, again and again over one folder. A run must
// repeat the faults of unchanged files, and it must fall silent once they are corrected.
TEST_CASE("each check names a mistake again until it is corrected") {
    TestFolder folder;
    // The templates are needed here as well as the sheets, so the whole content is copied with its
    // inner folders.
    std::filesystem::copy(OTTILIE_SOURCE "/content", folder.Path / "content", std::filesystem::copy_options::recursive);
    std::filesystem::create_directory_symlink(OTTILIE_SOURCE "/build", folder.Path / "build"); // pictures and typefaces
    // Every run gets the same two paths, so it meets whatever the run before left at "checked".
    // The status must be 0 even if there are mistakes, which are told only by the output. The
    // paths are not quoted, so the folder's name must have no spaces.
    auto check = [&] {
        std::string place = folder.Path;
        CHECK(std::system((SHEET_CHECK " " + place + " " + place + "/checked > " + place + "/said").c_str()) == 0);
        return *ReadFile(folder.Path / "said");
    };
    CHECK(check() == "");
    // One mistake in a sheet and one in a template, since both kinds of file must be checked again
    // after a change.
    std::pair<const char*, const char*> cases[] = {{"sheets/FtueNew.csv", "FTUE_first_gift_clicked"},
                                                   {"templates/board/header.xml", "style=\"amount\""}};
    for (auto [name, word] : cases) {
        auto file = folder.Path / "content" / name;
        // The second copy is the one to be spoilt, and the first is kept to put the file back.
        std::string text = *ReadFile(file), wrong = text;
        if (!Spoil(wrong, word, "style=\"amuont\"")) continue;
        WriteFile(file, wrong);
        auto said = check();
        CHECK_MESSAGE(said.contains("amuont"), said);
        // Nothing has changed since the last run, yet the answer must be the same and not empty.
        CHECK(check() == said);
        WriteFile(file, text);
        CHECK(check() == "");
    }
}
