#include "tools/sheets/SheetCheck.h"
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "engine/core/ByteMark.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Csv.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "tools/sheets/CaseParts.h"
#include "tools/sheets/Columns.h"
#include "tools/sheets/FileFormat.h"
#include "tools/sheets/Tables.h"

#include <numeric>
#include <sstream>

namespace {

using Items = ItemConfigurationParser;
using Orders = TasksConfigurationParser;
using Challenge = DailyChallengeConfigurationParser;
using Lessons = FtueConfigurationParser;
using Shop = StoreConfigurationParser;

class SheetCheck {
public:
    std::vector<std::string> Run() {
        for (auto& sheet : ConfigFileName::ConfigParserMap()) Guard(sheet.File, [&] { Open(sheet); });
        for (auto& [name, sheet] : _tables.Sheets)
            for (auto& section : sheet.Sections)
                for (size_t i = 0; i < section.Names.size(); ++i) CheckColumn(section, i);
        for (auto& sheet : ConfigFileName::ConfigParserMap()) CheckReading(sheet);
        _items = Read<Items>();
        _tables.EachCell([this](const CellPlace& cell) {
            CheckReferences(cell), CheckRanks(cell), CheckOutputs(cell), CheckCharging(cell), CheckBoard(cell),
                CheckDeal(cell);
            CheckVideoGifts(cell), CheckChallenge(cell), CheckWardrobe(cell), CheckWaiting(cell), CheckCoupon(cell);
            CheckTogether(cell), CheckWorth(cell), CheckWheel(cell);
        });
        CheckClosedCells(), CheckEnergyBar();
        for (auto& key : TableKeys()) CheckKey(key);
        for (auto& need : RowNeeds()) CheckNeed(need);
        for (auto& [name, sheet] : _tables.Sheets)
            for (auto& section : sheet.Sections) CheckGifts(section), CheckShares(section);
        CheckProducts();
        CheckOrders();
        Guard("values.json", [this] {
            for (auto& fault : CheckValues()) _faults.push_back(fault);
        });
        return std::move(_faults);
    }

private:
    template <class F> void Guard(std::string_view file, F&& work) {
        try {
            work();
        } catch (const std::exception& error) { _faults.push_back(std::string(file) + ": " + error.what()); }
    }

    // Reports each cell only once. The rule of its column is checked first, because its message says what to write.
    void Report(const CellPlace& cell, const std::string& fix) {
        auto place = cell.Section.PlaceOf(cell.Line) + ": column \"" + cell.Name() + "\"";
        if (!_reported.insert(place).second) return;
        _faults.push_back(place + (cell.Text().empty() ? " is empty: " : " has \"" + cell.Text() + "\": ") + fix);
    }

    static std::string NameOf(const SheetSection& table) { return table.Sheet + ", " + table.Title; }

    // ---- the file

    static constexpr std::string_view Notes = "NOTES"; // designers write what they like below this title

    void Open(const ConfigFileName::Entry& entry) {
        auto text = *ReadFile(ContentFolders::Find("sheets/" + std::string(entry.File) + ".csv"));
        if (auto fault = WrongFormat(text); !fault.empty())
            return _faults.push_back(std::string(entry.File) + ", " + fault);
        auto& sheet = _tables.Sheets.emplace(entry.File, Sheet(entry.File, text)).first->second;
        std::erase_if(sheet.Sections, [](auto& table) { return table.Title == Notes; });
        CheckCut(text, sheet);
    }

    // Reports quotes that aren't closed, and cells that the game ignores because no title or column name is above them.
    void CheckCut(const std::string& text, const Sheet& sheet) {
        std::istringstream lines(text);
        std::string line;
        std::vector<std::string> titles;
        auto report = [&](int number, const std::string& fault) {
            _faults.push_back(Format("%s, line %d: ", sheet.Name.c_str(), number) + fault);
        };
        for (int number = 1; std::getline(lines, line); ++number) {
            if (std::ranges::count(line, '"') % 2)
                report(number, "a quote is not closed; add the missing one, or remove the line break from the cell. "
                               "Each cell must stay in one line");
            if (number == 1) titles = ParseCsvLine(WithoutByteMark(line));
            if (number == 1) continue;
            std::multiset<std::string> kept;
            for (auto& section : sheet.Sections) {
                if (number == 2) kept.insert(section.Names.begin(), section.Names.end());
                for (auto& row : section.Lines)
                    if (row.Number == number) kept.insert(row.Cells.begin(), row.Cells.end());
            }
            for (auto& cell : WithoutNotes(ParseCsvLine(line), titles))
                if (auto found = kept.find(cell); found != kept.end()) kept.erase(found);
                else if (!cell.empty())
                    report(number, "\"" + cell +
                                       "\" belongs to no table; it needs a title above it and a column name, without a "
                                       "gap to its neighbours");
        }
    }

    static std::vector<std::string> WithoutNotes(std::vector<std::string> cells,
                                                 const std::vector<std::string>& titles) {
        std::string_view title;
        for (size_t i = 0; i < cells.size(); ++i) {
            if (i < titles.size() && !titles[i].empty()) title = titles[i];
            if (title == Notes) cells[i].clear();
        }
        return cells;
    }

    // ---- each cell by itself

    void CheckColumn(const SheetSection& section, size_t column) {
        auto* rule = FindColumnRule(section.Title, section.Names[column]);
        if (!rule) {
            _faults.push_back(NameOf(section) + ": the check doesn't know the column \"" + section.Names[column] +
                              "\"; correct its name, or describe it in tools/sheets/Columns.cpp");
            return;
        }
        for (auto& line : section.Lines) CheckCell({section, line, column}, rule->Cell);
        auto* rows = _tables.Values(section.Title, {section.Names[column]});
        for (auto& word : rule->Cell.Each)
            if (!rows->contains(SheetTables::Plain(word)))
                _faults.push_back(NameOf(section) + ": no row has the " + section.Names[column] + " " + word +
                                  ", which the game asks for; add one");
    }

    void CheckCell(const CellPlace& cell, const CellRule& rule) {
        if (cell.Text().empty()) {
            if (!rule.MayBeEmpty) Report(cell, "write " + WantedBy(rule));
            return;
        }
        // For a goody bag, this cell names an offer of the store instead of an item.
        bool isBag = cell.Name() == "output_item_ids" && cell.Beside("item_type") == "10";
        auto table = isBag ? Shop::GoodyBagsSectionHeader : rule.Table, column = isBag ? "offer_id" : rule.Column;
        auto* rows = table.empty() ? nullptr : _tables.Values(table, {column});
        for (auto& value : rule.IsList ? CellToList(cell.Text()) : std::vector{cell.Text()})
            if (rule.Fits && !rule.Fits(value)) Report(cell, "write " + WantedBy(rule));
            else if (rows && !rows->contains(SheetTables::Plain(value)))
                Report(cell, "there is no such " + std::string(column) + " in " + NameOf(*_tables.Find(table)) +
                                 "; add it there or name another");
    }

    std::string WantedBy(const CellRule& rule) const {
        if (auto* table = _tables.Find(rule.Table))
            return "the " + std::string(rule.Column) + " of a row in " + NameOf(*table);
        return rule.Wanted + (rule.IsList ? ", or several with commas between them" : "");
    }

    // ---- what the game reads

    void CheckReading(const ConfigFileName::Entry& entry) {
        auto found = _tables.Sheets.find(entry.File);
        if (found == _tables.Sheets.end()) return;
        auto& sheet = found->second;
        SheetFaults faults;
        entry.Parser.ParseMultiDataSetConfigurationObject(sheet, faults);
        for (auto& fault : faults) // skips cells that are reported already
            if (!_reported.contains(fault.substr(0, fault.find("\" cannot take") + 1))) _faults.push_back(fault);
        Sheet bare = sheet;
        for (auto& section : bare.Sections) section.Lines.clear();
        for (size_t i = 0; i < sheet.Sections.size(); ++i)
            for (auto& line : sheet.Sections[i].Lines)
                for (size_t column = 0; column < line.Cells.size(); ++column)
                    if (!line.Cells[column].empty())
                        CheckRead(entry.Parser, {sheet.Sections[i], line, column}, bare, bare.Sections[i]);
    }

    // If the configuration stays the same whatever a cell holds, the game doesn't read this cell. Each row is tried
    // alone, in an otherwise empty sheet.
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
        Report(cell, "nothing reads it; remove it or fill in what belongs to it");
    }

    // ---- cells that belong together

    // The cells of these columns, under the names that they have in another table: "coll_id Shirts and item_rank 12".
    static std::string Described(const CellPlace& cell, const ColumnNames& columns, const ColumnNames& names) {
        std::string row;
        for (size_t i = 0; i < names.size(); ++i)
            row += (i ? " and " : "") + std::string(names[i]) + " " + cell.Beside(columns[i]);
        return row;
    }

    // A kind without a rank is no thing, and neither is a rank without a kind.
    void CheckTogether(const CellPlace& cell) {
        for (auto& thing : RowReferences()) {
            if (thing.Table != Items::ItemsSectionHeader ||
                !std::ranges::count(thing.Columns, WithoutNumber(cell.Name())))
                continue;
            for (auto column : thing.Columns)
                if (auto* other = cell.Find(column); other && other->empty())
                    Report(cell, "it needs the cell " + std::string(column) + ", too; fill in both or none");
        }
    }

    void CheckReferences(const CellPlace& cell) {
        for (auto& reference : RowReferences()) {
            if (WithoutNumber(cell.Name()) != reference.Columns.back() || cell.Text() == "0") continue;
            auto* rows = _tables.Values(reference.Table, reference.Key);
            auto value = SheetTables::Value(cell, reference.Columns);
            if (rows && !value.empty() && !rows->contains(value))
                Report(cell, "no row of " + NameOf(*_tables.Find(reference.Table)) + " has " +
                                 Described(cell, reference.Columns, reference.Key) + "; add it there or name another");
        }
        for (auto& trigger : Triggers()) {
            if (cell.Name() != "trigger_id" || !SameName(cell.Beside("trigger"), trigger.Word)) continue;
            auto* rows = _tables.Values(trigger.Table, {trigger.Column});
            // The last episode ends with the start of the next one, which nobody has written yet.
            auto before = trigger.Column == "episode_id" ? std::to_string(cell.NumberBeside("trigger_id") - 1) : "";
            if (rows && !rows->contains(cell.Text()) && !rows->contains(before))
                Report(cell, "there is no such " + std::string(trigger.Column) + " in " +
                                 NameOf(*_tables.Find(trigger.Table)) + ", so this never begins; choose another");
        }
    }

    // If an order wanted two ranks of one collection, the check mark on the lower thing would keep the player from
    // merging it into the higher one.
    void CheckRanks(const CellPlace& second) {
        if (second.Name() == "coll_id_2" && second.Section.Title == Orders::TasksSettingsHeader &&
            SheetTables::Plain(second.Beside("coll_id_1")) == SheetTables::Plain(second.Text()) &&
            second.Beside("item_rank_1") != second.Beside("item_rank_2"))
            Report(second, "a client must not want two ranks of one collection; name another collection");
    }

    void CheckOutputs(const CellPlace& cell) {
        if (cell.Name() == "output_item_ids" && GivesItself(cell.NumberBeside("item_id")))
            Report(cell, "one of these things gives the same thing again, without an end; name another");
        if (cell.Name() != "output_item_weights") return;
        auto weights = CellToNumbers(cell.Text());
        if (std::accumulate(weights.begin(), weights.end(), 0) != 100) Report(cell, "the shares must add up to 100");
        if (CellToList(cell.Beside("output_item_ids")).size() != weights.size())
            Report(cell, "each item of output_item_ids needs a share of its own");
    }

    bool GivesItself(int32_t id) const {
        std::vector<int32_t> open{id};
        std::set<int32_t> seen;
        auto add = [&](auto& items, int32_t from) {
            for (auto& item : items)
                for (auto& output : item.CaseSpawnData)
                    if (item.ID == from && seen.insert(output.ID).second) open.push_back(output.ID);
        };
        while (!open.empty() && !seen.contains(id)) {
            int32_t next = open.back();
            open.pop_back();
            add(_items.CaseItemConfigurations, next);
            add(_items.GiftPackItemConfigurations, next);
        }
        return seen.contains(id);
    }

    // Players pay to skip the time in which a case refills, so there must be such a time.
    void CheckCharging(const CellPlace& cell) {
        if (cell.Name() == "skip_recharge_gems" && cell.Text() != "0" && cell.Beside("output_item_ids") != "" &&
            cell.NumberBeside("round1_charge_sec") < 1)
            Report(cell, "a case that charges needs at least 1 second in round1_charge_sec");
    }

    // On the first board, each item and each box needs its own cell.
    void CheckBoard(const CellPlace& cell) {
        if ((cell.Name() == "coordinates" || cell.Name() == "x_y") &&
            !_boardCells.insert(CellToInt2(cell.Text())).second)
            Report(cell, "something else is on this cell; choose a free one");
    }

    void CheckClosedCells() {
        auto* section = _tables.Find(Lessons::GridReleaseSectionHeader);
        for (int32_t x = 0; section && x < BoardColumns; ++x)
            for (int32_t y = 0; y < BoardRows; ++y)
                if (!_boardCells.contains({x, y}))
                    _faults.push_back(NameOf(*section) +
                                      Format(": nothing opens the cell %d,%d of the board; add a row with these "
                                             "coordinates",
                                             int(x), int(y)));
    }

    void CheckEnergyBar() {
        auto* section = _tables.Find("ENERGY BAR");
        if (section && section->Lines.empty())
            _faults.push_back(NameOf(*section) + ": without a row, energy never comes back; add one");
    }

    // Orders, offers and lessons that wait for each other never appear.
    void CheckWaiting(const CellPlace& cell) {
        if (cell.Name() == "option_trigger" && cell.NumberBeside("option_trigger") >= cell.NumberBeside("option_id"))
            Report(cell, "an order can only wait for one with a lower option_id");
        if (cell.Name() == "offer_dependency" && cell.NumberBeside("offer_dependency") >= cell.NumberBeside("offer_id"))
            Report(cell, "an offer can only wait for one with a lower offer_id");
        if (cell.Name() == "offer_dependency" && IsOfferOn(cell, cell.Beside("offer_id")) &&
            !IsOfferOn(cell, cell.Text()))
            Report(cell,
                   "only players who buy that offer see this one, but that offer is off; switch it on, empty this "
                   "cell, or switch this offer off, too");
        if (cell.Name() != "dependency_events") return;
        for (auto& line : cell.Section.Lines)
            if (CellPlace lesson{cell.Section, line};
                lesson.NumberBeside("order") >= cell.NumberBeside("order") &&
                std::ranges::count(CellToList(cell.Text()), lesson.Beside("event_name")))
                Report(cell, "a lesson can only wait for one with a lower order");
    }

    static bool IsOfferOn(const CellPlace& cell, const std::string& offer) { // true if one of its rows is on
        return std::ranges::any_of(cell.Section.Lines, [&](auto& line) {
            CellPlace row{cell.Section, line};
            bool isOn = false;
            return row.Beside("offer_id") == offer && CellToBool(row.Beside("po_active"), isOn) && isOn;
        });
    }

    // If a value falls from one rank to the next, one of the two has a wrong digit. Players could earn coins with it
    // without end.
    void CheckWorth(const CellPlace& cell) {
        if (cell.Name() != "value" && cell.Name() != "sale_value") return;
        for (auto& line : cell.Section.Lines)
            if (CellPlace lower{cell.Section, line, cell.Column};
                lower.Beside("coll_id") == cell.Beside("coll_id") &&
                lower.NumberBeside("item_rank") == cell.NumberBeside("item_rank") - 1 &&
                lower.NumberBeside(cell.Name()) > cell.NumberBeside(cell.Name()))
                Report(cell, Format("the rank below it has more, %s in line %d; correct the wrong one",
                                    lower.Text().c_str(), line.Number));
    }

    // The platform's shop has only one discounted price for each product.
    void CheckCoupon(const CellPlace& cell) {
        if (cell.Name() == "discount" && cell.Text() != *cell.Section.Row(cell.Section.Lines.front()).Cell("discount"))
            Report(cell, "all coupons must give the same discount");
    }

    // Without a price, the deal would be free. Only the first refill of energy costs gems.
    void CheckDeal(const CellPlace& cell) {
        if (cell.Name() == "gems_cost" && cell.Beside("offer_id") == "1" && cell.NumberBeside("gems_cost") < 1)
            Report(cell, "write a price of at least 1, or players get it for nothing");
        for (auto [type, price] : {std::pair("COINS", "coin_cost"), std::pair("GEMS", "gem_cost")})
            if (cell.Name() == "purchase_type" && cell.Text() == type && cell.NumberBeside(price) < 1)
                Report(cell, "the price is missing; write one into " + std::string(price));
        if (cell.Section.Title == Shop::GoodyBagsPricingSectionHeader && cell.Name() == "offer_name" &&
            cell.NumberBeside("coin_cost") < 1 && cell.Beside("usd_cost").empty())
            Report(cell, "the price is missing; write one into coin_cost or usd_cost");
    }

    // The things that players can win in the little game after a video: a list of kinds, and their ranks.
    void CheckVideoGifts(const CellPlace& cell) {
        if (cell.Name() != "rv_item_ranks") return;
        auto kinds = CellToList(cell.Beside("rv_item_types")), ranks = CellToList(cell.Text());
        auto* things = _tables.Values(Items::ItemsSectionHeader, {"item_type", "item_rank"});
        if (kinds.size() != ranks.size()) Report(cell, "each kind of rv_item_types needs a rank of its own");
        for (size_t i = 0; things && i < std::min(kinds.size(), ranks.size()); ++i)
            if (!things->contains(kinds[i] + "/" + ranks[i]))
                Report(cell, "nothing of the kind " + kinds[i] + " has rank " + ranks[i] + "; choose another");
    }

    // The game has a text and an icon for this kind of challenge, but doesn't count turns of the wheel.
    void CheckChallenge(const CellPlace& cell) {
        bool isTask = !cell.Section.Title.starts_with(Challenge::ChallengesTasksSectionHeader);
        if (isTask && cell.Name() == "chall_id" && cell.Text() == "SpinWheels")
            Report(cell, "nobody could finish it, as turns of the wheel aren't counted; choose another");
    }

    void CheckWheel(const CellPlace& cell) {
        if (cell.Name() == "alert" && cell.NumberBeside("alert") >= cell.NumberBeside("episodes"))
            Report(cell, "a wheel is announced after the one before it; write less than in episodes");
    }

    // Before MinWardrobeEpisode, the game turns everything in the wardrobe into gifts. So the wardrobe must open
    // exactly then.
    void CheckWardrobe(const CellPlace& cell) {
        if (cell.Name() != "episode_release" || cell.Beside("feature") != "wardrobe") return;
        Guard("values.json", [&] {
            JsonDocument values(ReadFile(ContentFolders::Find("values/values.json")).value());
            auto first = values.Root().Member("MinWardrobeEpisode");
            if (!first || first->Whole() != cell.NumberBeside(cell.Name()))
                Report(cell, "\"MinWardrobeEpisode\" in values.json must be the same");
        });
    }

    // ---- the rows of a table

    void CheckKey(const TableKey& key) {
        auto* section = _tables.Find(key.Table);
        if (!section) return; // CheckReading has reported that it is missing
        std::set<std::string> rows;
        for (auto& line : section->Lines) {
            std::string row;
            for (auto& [column, count] : key.Columns)
                row += (row.empty() ? "" : ", ") + std::string(column) + " " + CellPlace{*section, line}.Beside(column);
            if (!rows.insert(row).second)
                _faults.push_back(section->PlaceOf(line) + ": another row has " + row +
                                  ", too; give this one a number " + "or name of its own");
        }
        for (size_t i = 0; i < key.Columns.size(); ++i)
            if (key.Columns[i].second.Most > 0) CheckCount(*section, key, i);
    }

    void CheckNeed(const RowNeed& need) {
        auto* table = _tables.Find(need.By);
        auto* rows = _tables.Values(need.In, need.Columns);
        if (!table || !rows) return; // CheckReading has reported that it is missing
        std::set<std::string> seen;
        for (auto& line : table->Lines) {
            CellPlace cell{*table, line};
            if (bool isOn = true; CellToBool(cell.Beside(need.Switch), isOn) && !isOn) continue;
            auto value = SheetTables::Value(cell, need.Columns);
            if (!value.empty() && !rows->contains(value) && seen.insert(value).second)
                _faults.push_back(NameOf(*_tables.Find(need.In)) + ": no row has " +
                                  Described(cell, need.Columns, need.Columns) + ", but " + table->PlaceOf(line) +
                                  " does; add a row, or correct or remove that line");
        }
    }

    void CheckCount(const SheetSection& section, const TableKey& key, size_t counted) {
        auto& [column, count] = key.Columns[counted];
        std::map<std::string, std::set<int32_t>> numbers; // by the values of the columns before: the numbers found
        for (auto& line : section.Lines) {
            std::string group;
            for (size_t i = 0; i < counted; ++i)
                group += std::string(key.Columns[i].first) + " " +
                         CellPlace{section, line}.Beside(key.Columns[i].first) + ", ";
            numbers[group].insert(CellPlace{section, line}.NumberBeside(column));
        }
        for (auto& [group, found] : numbers) {
            int32_t last = *found.rbegin(), next = 1, rows = int32_t(found.size());
            while (next <= count.Most && found.contains(next)) ++next;
            std::string wrong;
            if (count.Least == 0) {
                if (rows > count.Most) wrong = Format("%d rows are too many", int(rows));
            } else if (next <= std::min(std::max(last, count.Least), count.Most))
                wrong = Format("there is no %d", int(next));
            else if (last > count.Most) wrong = Format("%d is too many", int(last));
            if (wrong.empty()) continue;
            auto end = count.Most == INT32_MAX ? " up" : Format(" to %d", int(count.Most));
            _faults.push_back(NameOf(section) + ": " + group + std::string(column) + ": " + wrong +
                              (count.Least > 0 ? "; the game needs all numbers from 1" + end + ", and nothing else"
                                               : Format("; the game shows no more than %d", int(count.Most))));
        }
    }

    // In a table with coins or gems, each row must give something.
    void CheckGifts(const SheetSection& section) {
        static const std::set<std::string_view> gifts = {"coins",     "gems",         "energy",  "item_id", "coll_id",
                                                         "item_type", "d7_item_type", "h_noads", "hours"};
        auto& names = section.Names;
        if (!std::ranges::count(names, "coins") && !std::ranges::count(names, "gems")) return;
        for (auto& line : section.Lines) {
            bool isEmpty = true;
            for (size_t i = 0; i < std::min(names.size(), line.Cells.size()); ++i)
                if (gifts.contains(WithoutNumber(names[i])) && !line.Cells[i].empty()) isEmpty = false;
            if (isEmpty) _faults.push_back(section.PlaceOf(line) + ": this row gives nothing; add coins or a thing");
        }
    }

    // Players can read these chances, so they must add up to 100%. Each goody bag has its own chances.
    void CheckShares(const SheetSection& section) {
        for (auto column : {"option_prob", "total_prob", "dh_prob", "oc_prob"}) {
            std::map<std::string, double> sums;
            for (auto& line : section.Lines)
                if (auto cell = section.Row(line).Cell(column)) {
                    Decimal share;
                    PercentageConverter{}(section.Row(line), *cell, share);
                    sums[CellPlace{section, line}.Beside("offer_id")] += share.ToDouble() * 100;
                }
            for (auto& [offer, sum] : sums)
                if (std::abs(sum - 100) > 0.01)
                    _faults.push_back(NameOf(section) + ": " + column + (offer.empty() ? "" : " of offer " + offer) +
                                      Format(" adds up to %g%%; it must be 100%%", sum));
        }
    }

    // ---- the shop and the orders

    // The platform's shop knows products only by their names, so each name must be unique.
    void CheckProducts() {
        std::map<std::string, std::string> places;
        _tables.EachCell([&](const CellPlace& cell) {
            if (cell.Name() != "offer_name" || cell.Beside("usd_cost").empty()) return;
            auto name = cell.Text() + (cell.Beside("option_id").empty() ? "" : "_" + cell.Beside("option_id"));
            auto [known, isNew] = places.try_emplace(name, cell.Section.PlaceOf(cell.Line));
            if (!isNew) Report(cell, "this is sold already in " + known->second + "; choose another name");
        });
    }

    // A client who can't be served keeps the player in that episode for ever.
    void CheckOrders() {
        auto lessons = Read<Lessons>();
        auto episodes = Read<Orders>();
        if (_items.CaseItemConfigurations.empty() || lessons.InitialBoardItems.empty()) return; // already reported
        CaseParts cases(_items, lessons, episodes);
        _tables.EachCell([&](const CellPlace& cell) {
            if (cell.Section.Title != Orders::TasksSettingsHeader) return;
            int32_t episode = cell.NumberBeside("episode_id"), order = cell.NumberBeside("option_id");
            if (WithoutNumber(cell.Name()) == "coll_id") CheckGiven(cell, cases, episode, order);
            if (WithoutNumber(cell.Name()) != "item_rank") return;
            CheckRise(cell, episodes, episode);
            if (episode == 1) CheckRoom(cell, lessons, order, int32_t(cases.Give(episode, order).size()));
        });
    }

    void CheckGiven(const CellPlace& cell, const CaseParts& cases, int32_t episode, int32_t order) {
        auto* collection = EnumTableOf<ItemCollectionType>().ByName(cell.Text());
        if (!collection || cases.Give(episode, order).contains(ItemCollectionType(collection->Value))) return;
        if (cases.Give(episode).contains(ItemCollectionType(collection->Value)))
            return Report(cell, "CASE PROGRESSION in FtueNew keeps the case from giving this so early; order something "
                                "else, or change that row");
        Report(cell, Format("no case that players surely have in episode %d gives it; order something else, or add "
                            "its case to what an earlier episode gives",
                            int(episode)));
    }

    void CheckRise(const CellPlace& cell, const TasksConfiguration& episodes, int32_t episode) {
        int32_t most = 4; // the highest rank in episode 1
        for (auto& earlier : episodes.EpisodeSettings)
            for (auto& order : earlier.TaskSettings)
                for (auto& thing : order.RequiredTaskItemsConfig.value_or(std::vector<ItemRankAmount>()))
                    if (earlier.EpisodeId < episode) most = std::max(most, thing.Rank + 1);
        if (cell.NumberBeside("item_rank") > most)
            Report(cell, Format("choose %d at most in episode %d: each rank takes twice as many things, so the highest "
                                "rank may only rise by one from episode to episode",
                                int(most), int(episode)));
    }

    // Nothing can be sold in episode 1. While players make a rank, each lower rank can lie on the board, and so can the
    // same ranks of everything else that the case gives.
    void CheckRoom(const CellPlace& cell, const FtueConfiguration& lessons, int32_t order, int32_t collections) {
        int32_t free = BoardColumns * BoardRows - 1, needed = cell.NumberBeside("item_rank") * collections;
        for (auto& box : lessons.GridUnlockSettings)
            if (box.UnlockEpisode > 1 || box.UnlockTask.value_or(1) >= order) --free;
        if (needed > free)
            Report(cell, Format("some players would be stuck, because this needs %d free cells, and they have only %d "
                                "by then; choose a lower rank, open more cells in GRID RELEASE in FtueNew, or hold the "
                                "case to one collection in CASE PROGRESSION",
                                int(needed), int(free)));
    }

    template <class Parser> Parser::Configuration Read() const {
        SheetFaults known;
        auto sheet = _tables.Sheets.find(Parser::File);
        if (sheet == _tables.Sheets.end()) return {};
        return Parser().ParseMultiDataSetConfiguration(sheet->second, known);
    }

    SheetTables _tables;
    ItemCollectionsConfiguration _items;
    std::set<Int2> _boardCells;
    std::set<std::string> _reported; // cells
    std::vector<std::string> _faults;
};

} // namespace

std::vector<std::string> CheckSheets() { return SheetCheck().Run(); }
