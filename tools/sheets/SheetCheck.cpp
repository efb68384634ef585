#include "tools/sheets/SheetCheck.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Csv.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"

#include <numeric>
#include <sstream>

namespace {

struct CellPlace {
    const SheetSection& Section;
    const SheetSection::Line& Line;
    size_t Column;
    const std::string& Name() const { return Section.Names[Column]; }
    const std::string& Text() const { return Line.Cells[Column]; }
    SheetRow Row() const { return Section.Row(Line); }
};

// A column of this name, or with _1 to _6 behind it, holds what the other column defines.
struct Reference {
    std::string_view Column, Sheet, Defines;
    std::string_view Except = {}; // a sheet where the name means something else
};
const Reference references[] = {
    {"item_id", "AllCollectionsNew", "item_id"},
    {"case_id", "AllCollectionsNew", "item_id"},
    {"output_item_ids", "AllCollectionsNew", "item_id"},
    {"coll_id", "AllCollectionsNew", "coll_id"},
    {"main_collection_id", "AllCollectionsNew", "coll_id"},
    {"episode_id", "TasksNew", "episode_id", "SketchbookNew"}, // there a note for the designer
    {"task_episode_id", "TasksNew", "episode_id"},
    {"episode_release", "TasksNew", "episode_id"},
    {"story_id", "StorylineNew", "story_id"},
    {"character_id", "StorylineNew", "char_id"},
    {"dependency_events", "FtueNew", "event_name"},
};

// These columns together stand in one row only.
struct UniqueKey {
    std::string_view Sheet, Section;
    std::vector<const char*> Columns;
};
using Items = ItemConfigurationParser;
using Lessons = FtueConfigurationParser;
using Orders = TasksConfigurationParser;
using Story = StorylineConfigurationParser;
using Calendar = DailyCalendarConfigurationParser;
using Challenge = DailyChallengeConfigurationParser;
using Notes = NotificationConfigurationParser;
using Book = SketchBookConfigurationParser;
using Wheel = SpinWheelConfigurationParser;
const UniqueKey uniqueKeys[] = {
    {Items::File, Items::ItemsSectionHeaderHeader, {"item_id"}},
    {Items::File, Items::ItemsSectionHeaderHeader, {"coll_id", "item_rank"}},
    {Items::File, Items::CompleteCollectionSectionHeader, {"coll_id"}},
    {Items::File, Items::ItemDepartmentsSectionHeader, {"dpt_id"}},
    {ConfigFileName::General, "WARDROBE SLOTS", {"slot_offer_id"}},
    {ConfigFileName::General, "PIGGY BANK", {"piggy_id"}},
    {ConfigFileName::General, "POPUP PRIORITIES", {"popup_name"}},
    {ConfigFileName::General, "RV MINI GAME GIFTS", {"placement"}},
    {Lessons::File, Lessons::InitialBalanceSectionHeader, {"currency"}},
    {Lessons::File, Lessons::TaskTriggersSectionHeader, {"episode_id", "option_id"}},
    {Lessons::File, Lessons::OnboardingSectionHeader, {"order"}},
    {Lessons::File, Lessons::FeaturesReleaseSectionHeader, {"feature"}},
    {Lessons::File, Lessons::CaseProgressionSectionHeader, {"case_id"}},
    {Lessons::File, Lessons::ReducedCaseDifficultiesSectionHeader, {"episode_id"}},
    {Orders::File, Orders::TasksSettingsHeader, {"episode_id", "option_id"}},
    {Orders::File, Orders::EpisodeSettingsHeader, {"episode_id", "option_id"}},
    {Story::File, Story::StoryDialogsSectionHeader, {"story_id", "text_id"}},
    {Story::File, Story::StoryCharactersSectionHeader, {"char_id"}},
    {Calendar::File, Calendar::DailyCalendarSettingsHeader, {"rc_id", "option_id"}},
    {Calendar::File, Calendar::WeeklyCalendarHeader, {"rc_id"}},
    {Challenge::File, Challenge::ChallengesOptionsSectionHeader, {"dc_id", "option_id"}},
    {Challenge::File, Challenge::ChallengesTasksSectionHeader, {"chall_id"}},
    {Challenge::File, Challenge::ChallengesConfigsSectionHeader, {"dc_id"}},
    {Challenge::File, Challenge::PiggyChallengesSectionHeader, {"chall_id"}},
    {Challenge::File, Challenge::LateChallengesSectionHeader, {"chall_id"}},
    {Notes::File, Notes::NotificationsSectionHeader, {"notif_id"}},
    {Book::File, Book::SketchbookSettingsHeader, {"sketch_id"}},
    {Book::File, Book::SketchbookSettingsHeader, {"sb_id", "page_id", "option_id"}},
    {Book::File, Book::SketchbookPageRewardsHeader, {"sb_id", "page_id"}},
    {Book::File, Book::SketchbookRewardsHeader, {"sb_id"}},
    {Wheel::File, Wheel::WheelConfigsSectionHeader, {"gs_id", "wedge_id"}},
    {Wheel::File, Wheel::WedgeConfigsSectionHeader, {"wedge_id"}},
    {Wheel::File, Wheel::WheelTypesSectionHeader, {"gs_id"}},
    {Wheel::File, Wheel::EpisodeConfigSectionHeader, {"spin_id"}},
};

std::string WithoutNumber(std::string name) { // item_id_2 is an item_id
    if (name.size() > 2 && name[name.size() - 2] == '_' && std::isdigit(name.back())) name.resize(name.size() - 2);
    return name;
}

std::string_view WithoutBlanks(std::string_view text) { // around it
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

// Collections are written by name or by number.
std::string Plain(std::string_view text) {
    auto* collection = EnumTableOf<ItemCollectionType>().ByName(text);
    return collection ? std::to_string(collection->Value) : std::string(text);
}

class SheetCheck {
public:
    std::vector<std::string> Run() {
        for (auto& sheet : ConfigFileName::ConfigParserMap()) Guard(sheet.File, [&] { Open(sheet); });
        for (auto& [name, sheet] : _sheets) EachCell(sheet, [this](const CellPlace& cell) { CheckReferences(cell); });
        for (auto& [name, sheet] : _sheets)
            EachCell(sheet, [this](const CellPlace& cell) {
                CheckItems(cell), CheckAmounts(cell), CheckBoard(cell), CheckChallenge(cell);
            });
        for (auto& key : uniqueKeys) CheckUnique(key);
        return std::move(_faults);
    }

private:
    template <class F> void Guard(std::string_view file, F&& work) {
        try {
            work();
        } catch (const std::exception& error) { _faults.push_back(std::string(file) + ": " + error.what()); }
    }
    void Blame(const CellPlace& cell, const std::string& mend) {
        _faults.push_back(cell.Section.PlaceOf(cell.Line) + ": column \"" + cell.Name() + "\" has \"" + cell.Text() +
                          "\": " + mend);
    }
    template <class F> static void EachCell(const Sheet& sheet, F&& use) {
        for (auto& section : sheet.Sections)
            for (auto& line : section.Lines)
                for (size_t i = 0; i < line.Cells.size(); ++i)
                    if (!line.Cells[i].empty()) use(CellPlace{section, line, i});
    }

    void Open(const ConfigFileName::Entry& entry) {
        auto& sheet = _sheets.emplace(entry.File, OpenSheet(entry.File)).first->second;
        CheckCut(entry.File, sheet);
        EachCell(sheet, [this](const CellPlace& cell) {
            for (auto& text : CellToTexts(cell.Text()))
                _defined[cell.Section.Sheet + "/" + cell.Name()].insert(Plain(text));
            if (auto rank = cell.Row().Cell("item_rank"); rank && cell.Name() == "coll_id")
                _defined[cell.Section.Sheet + "/items"].insert(Plain(cell.Text()) + "/" + *rank);
        });
        entry.Parser.ParseMultiDataSetConfigurationObject(sheet, _faults);
        Sheet bare = sheet;
        for (auto& section : bare.Sections) section.Lines.clear();
        EachCell(sheet, [&](const CellPlace& cell) {
            CheckRead(entry.Parser, cell, bare, bare.Sections[size_t(&cell.Section - sheet.Sections.data())]);
        });
    }

    // Every cell that is written stands below a title and a column name.
    void CheckCut(std::string_view file, const Sheet& sheet) {
        std::istringstream text(*ReadFile(ContentFolders::Find("sheets/" + std::string(file) + ".csv")));
        std::string line;
        for (int number = 1; std::getline(text, line); ++number) {
            if (std::ranges::count(line, '"') % 2)
                _faults.push_back(
                    Format("%s, line %d: a quote is not closed, add it", std::string(file).c_str(), number));
            if (number == 1) continue;
            std::multiset<std::string> kept;
            for (auto& section : sheet.Sections) {
                if (number == 2) kept.insert(section.Names.begin(), section.Names.end());
                for (auto& row : section.Lines)
                    if (row.Number == number) kept.insert(row.Cells.begin(), row.Cells.end());
            }
            for (auto& cell : ParseCsvLine(line))
                if (auto found = kept.find(cell); found != kept.end()) kept.erase(found);
                else if (!cell.empty())
                    _faults.push_back(Format("%s, line %d: \"%s\" belongs to no table; it needs a title above it and a "
                                             "column name, without a gap to its neighbours",
                                             std::string(file).c_str(), number, cell.c_str()));
        }
    }

    // A cell that may hold anything without a difference isn't read by the game. Its row stands alone in the sheet.
    void CheckRead(const IMultiDataSetCsvParser& parser, const CellPlace& cell, const Sheet& bare,
                   SheetSection& section) {
        auto result = [&](const std::string& text) -> std::optional<RemoteValues> {
            SheetFaults faults;
            section.Lines = {cell.Line};
            section.Lines[0].Cells[cell.Column] = text;
            auto values = parser.ParseMultiDataSetConfigurationObject(bare, faults);
            section.Lines.clear();
            if (!faults.empty()) return {};
            return values;
        };
        auto real = result(cell.Text());
        if (!real || result("?") != real || result("9") != real) return;
        Blame(cell, "nothing reads it; remove it or fill in what belongs to it");
    }

    void CheckReferences(const CellPlace& cell) {
        auto reference = std::ranges::find(references, WithoutNumber(cell.Name()), &Reference::Column);
        auto group = cell.Row().Cell("item_type");
        bool isBag = cell.Name() == "output_item_ids" && group && *group == "10"; // filled by an offer of the store
        if (reference == std::end(references) || reference->Except == cell.Section.Sheet || isBag) return;
        auto& defined = _defined[std::string(reference->Sheet) + "/" + std::string(reference->Defines)];
        for (auto& text : CellToTexts(cell.Text()))
            if (!defined.contains(Plain(WithoutBlanks(text))))
                Blame(cell, "there is no such " + std::string(reference->Defines) + " in " +
                                std::string(reference->Sheet) + "; add it there or name another");
    }

    // What is asked for or given by collection and rank exists, and shares of a case are whole.
    void CheckItems(const CellPlace& cell) {
        std::string ending = cell.Name().substr(WithoutNumber(cell.Name()).size());
        auto rank = cell.Row().Cell("item_rank" + ending);
        if (cell.Name() == "coll_id" + ending && rank && !rank->empty() &&
            !_defined["AllCollectionsNew/items"].contains(Plain(cell.Text()) + "/" + *rank))
            Blame(cell, "this collection has no item of rank " + *rank);
        if (cell.Name() == "coll_id_2") CheckRanks(cell);
        if (cell.Name() != "output_item_weights") return;
        auto weights = CellToNumbers(cell.Text());
        if (std::accumulate(weights.begin(), weights.end(), 0) != 100) Blame(cell, "the shares must add up to 100");
        if (auto outputs = cell.Row().Cell("output_item_ids");
            outputs && CellToTexts(*outputs).size() != weights.size())
            Blame(cell, "each item of output_item_ids needs a share of its own");
    }

    // The check mark on the lower one would keep the player from merging it into the higher one.
    void CheckRanks(const CellPlace& second) {
        auto row = second.Row();
        auto *first = row.Cell("coll_id_1"), *rank = row.Cell("item_rank_1"), *other = row.Cell("item_rank_2");
        if (first && rank && other && Plain(*first) == Plain(second.Text()) && *rank != *other)
            Blame(second, "a client must not want two ranks of one collection; name another collection");
    }

    // Whatever fills again takes its time, and nothing holds more than it can.
    void CheckAmounts(const CellPlace& cell) {
        int32_t amount = 0, seconds = 0;
        if (!cell.Row().Read(cell.Name(), amount)) return;
        bool isWanted = cell.Section.Title.starts_with(Orders::TasksSettingsHeader);
        if (isWanted && WithoutNumber(cell.Name()) == "item_amount" && amount != 1)
            Blame(cell, "a client takes one of each; who wants two names the thing twice");
        auto* feature = cell.Row().Cell("feature");
        if (cell.Name() == "episode_release" && feature && *feature == "wardrobe") CheckWardrobe(cell, amount);
        if (cell.Name() == "case_output" && amount > SpawningItemConfig::MaxItemOutput)
            Blame(cell, Format("a case holds up to %d items", int(SpawningItemConfig::MaxItemOutput)));
        if (cell.Name() == "charge_sec" && amount < 1) Blame(cell, "energy needs at least 1 second to come back");
        if (cell.Name() != "skip_recharge_gems" || amount < 1) return;
        if (!cell.Row().Read("round1_charge_sec", seconds) || seconds < 1)
            Blame(cell, "a case that charges needs at least 1 second in round1_charge_sec");
    }

    // Before that episode the game takes things out of the wardrobe, so its lock must open then.
    void CheckWardrobe(const CellPlace& cell, int32_t opens) {
        JsonDocument values(ReadFile(ContentFolders::Find("values/values.json")).value());
        auto first = values.Root().Member("MinWardrobeEpisode");
        if (!first || first->Whole() != opens) Blame(cell, "\"MinWardrobeEpisode\" in values.json must be the same");
    }

    // The first board: items and boxes each have a cell of their own.
    void CheckBoard(const CellPlace& cell) {
        if (cell.Name() != "coordinates" && cell.Name() != "x_y") return;
        Int2 place = CellToInt2(cell.Text());
        if (place.X < 0 || place.X > 6 || place.Y < 0 || place.Y > 7) Blame(cell, "cells go from 0,0 to 6,7");
        if (!_boardCells.insert(place).second) Blame(cell, "something else lies on this cell; choose a free one");
    }

    // The game knows this kind, with text and icon, but no wheel reports it.
    void CheckChallenge(const CellPlace& cell) {
        bool isTask = !cell.Section.Title.starts_with(Challenge::ChallengesTasksSectionHeader);
        if (isTask && cell.Name() == "chall_id" && cell.Text() == "SpinWheels")
            Blame(cell, "nobody could finish it, as turns of the wheel aren't counted; choose another");
    }

    void CheckUnique(const UniqueKey& key) {
        auto sheet = _sheets.find(std::string(key.Sheet));
        auto section = sheet == _sheets.end() ? nullptr : sheet->second.Find(key.Section);
        if (!section) return; // its reader has named it
        std::set<std::string> seen;
        for (auto& line : section->Lines) {
            std::string text;
            for (auto column : key.Columns)
                if (auto cell = section->Row(line).Cell(column)) text += (text.empty() ? "" : " / ") + *cell;
            if (!seen.insert(text).second)
                _faults.push_back(section->PlaceOf(line) + ": \"" + text + "\" stands in " + key.Columns[0] +
                                  " a second time; give it a value of its own");
        }
    }

    std::map<std::string, Sheet> _sheets;
    std::map<std::string, std::set<std::string>> _defined; // by sheet and column
    std::set<Int2> _boardCells;
    std::vector<std::string> _faults;
};

} // namespace

std::vector<std::string> CheckSheets() { return SheetCheck().Run(); }
