#pragma once
// A sheet holds several tables side by side. Row 1 has their titles, each above its first column, row 2 the column
// names, the data follows from row 3:
//
//     SLOTS,,,PIGGY BANK,
//     slot_id,coin_cost,,piggy_id,star_cap
//     1,120,,1,200
//
// A SheetMap, beside the code that reads the sheet, says which column fills which member of a record:
//
//     const SheetMap<SlotSetting> slotMap = {
//         {"slot_id", &SlotSetting::Id},                     // must convert, or the row is faulty
//         {"coin_cost", &SlotSetting::Cost, ZeroIfEmpty{}},
//         {"", &SlotSetting::Items, pairs<"item_id", "item_amount">}, // "": the converter finds its columns itself
//     };
//     std::vector<SlotSetting> slots = slotMap.ReadAll(*sheet.Find("SLOTS"), faults);
//
// A missing column leaves its member at the default and is reported once for the whole table.
#include "engine/core/Record.h"

#include <concepts>
#include <functional>

namespace engine {

struct SheetRow {
    std::span<const std::string> Names, Cells;

    const std::string* Cell(std::string_view name) const; // nullptr: no such column. A short row has empty cells
    template <class T> bool Read(std::string_view name, T& value) const; // converts the cell as AsIs does, below
};

struct SheetSection {
    struct Line {
        std::vector<std::string> Cells;
        int Number = 0;
    };
    std::string Sheet, Title;
    std::vector<std::string> Names;
    std::vector<Line> Lines; // without lines whose cells are all empty in this table

    SheetRow Row(const Line& line) const { return {Names, line.Cells}; }
    std::string PlaceOf(const Line& line) const { // for messages: "StoreNew, line 5, GEMS OFFERS"
        return Sheet + ", line " + std::to_string(line.Number) + ", " + Title;
    }
};

struct Sheet {
    std::string Name;
    std::vector<SheetSection> Sections;

    Sheet(std::string_view name, std::string_view text); // the name is for messages
    const SheetSection* Find(std::string_view title) const;
};

// ---- cells

bool CellToDouble(std::string_view cell, double& value);
bool CellToBool(std::string_view cell, bool& value);
std::vector<std::string> CellToList(std::string_view cell); // cut at every comma, without blanks around the texts
std::vector<int32_t> CellToNumbers(std::string_view cell);  // an unreadable item is 0
bool CellToInt2(std::string_view cell, Int2& value);        // false: not two numbers
Int2 CellToInt2(std::string_view cell);                     // anything but two numbers is (0, 0)

// A converter is any callable without state: bool(const SheetRow&, std::string_view cell, Member&). It returns false if
// the cell doesn't fit, and then the whole row is left out. AsIs reads by the type of the member.
struct AsIs {
    bool operator()(const SheetRow&, std::string_view cell, std::string& value) const {
        value = cell;
        return true;
    }
    bool operator()(const SheetRow&, std::string_view cell, bool& value) const { return CellToBool(cell, value); }
    bool operator()(const SheetRow&, std::string_view cell, Decimal& value) const {
        return Decimal::Parse(cell, value);
    }
    bool operator()(const SheetRow&, std::string_view cell, Int2& value) const {
        value = CellToInt2(cell);
        return true;
    }
    bool operator()(const SheetRow&, std::string_view cell, std::vector<int32_t>& value) const {
        value = CellToNumbers(cell);
        return true;
    }
    bool operator()(const SheetRow&, std::string_view cell, std::vector<std::string>& value) const {
        value = CellToList(cell);
        return true;
    }
    template <std::integral M> bool operator()(const SheetRow&, std::string_view cell, M& value) const {
        return IntegerFromText(cell, value);
    }
    template <std::floating_point M> bool operator()(const SheetRow&, std::string_view cell, M& value) const {
        double real;
        if (!CellToDouble(cell, real)) return false;
        value = M(real);
        return true;
    }
    // Accepts the name or the number of a member.
    template <Enumeration M> bool operator()(const SheetRow&, std::string_view cell, M& value) const {
        int32_t number;
        if (!IntegerFromText(cell, number)) {
            auto member = EnumTableOf<M>().ByName(cell);
            if (!member) return false;
            number = int32_t(member->Value);
        }
        value = M(number);
        return true;
    }
    template <class M> bool operator()(const SheetRow& row, std::string_view cell, std::optional<M>& value) const {
        value.reset();
        return cell.empty() || (*this)(row, cell, value.emplace());
    }
};
template <class T> bool SheetRow::Read(std::string_view name, T& value) const {
    auto cell = Cell(name);
    return cell && AsIs{}(*this, *cell, value);
}

struct ZeroIfEmpty {
    template <class M> bool operator()(const SheetRow& row, std::string_view cell, M& value) const {
        if (!cell.empty()) return AsIs{}(row, cell, value);
        value = M{};
        return true;
    }
};
// An enumeration by display name or member name. Unknown text leaves the default.
struct StringEnumDisplayNameConverter {
    template <Enumeration M> bool operator()(const SheetRow&, std::string_view cell, M& value) const {
        if (auto member = EnumTableOf<M>().ByText(cell)) value = M(member->Value);
        return true;
    }
    template <Enumeration M> bool operator()(const SheetRow&, std::string_view cell, std::optional<M>& value) const {
        value.reset();
        if (auto member = EnumTableOf<M>().ByText(cell)) value = M(member->Value);
        return true;
    }
};
// 12.5% is 0.125, a number without the sign stays as it is, anything else is 0.
struct PercentageConverter {
    bool operator()(const SheetRow&, std::string_view cell, Decimal& value) const;
    bool operator()(const SheetRow&, std::string_view cell, float& value) const;
};

// ---- repeated columns: the plain names, then the same names with _1 to _6

template <size_t N> struct ColumnName {
    char Text[N]{};
    consteval ColumnName(const char (&text)[N]) { std::copy_n(text, N, Text); }
};
void EachGroup(const std::function<void(const std::string& ending)>& read);

// The first two members of a record, one column each. Both cells of a group must fit, or it gives no record.
template <ColumnName A, ColumnName B> struct BasePairClassConverter {
    template <class M> bool operator()(const SheetRow& row, std::string_view, std::vector<M>& records) const {
        records.clear();
        EachGroup([&](const std::string& ending) {
            M record{};
            bool whole = record.Declared([&](auto& a, auto& b, auto&...) {
                return row.Read(A.Text + ending, a) && row.Read(B.Text + ending, b);
            });
            if (whole) records.push_back(std::move(record));
        });
        return true;
    }
};
template <ColumnName A, ColumnName B> inline constexpr BasePairClassConverter<A, B> pairs{};

// Three columns where an unreadable cell counts as 0; a group that stays empty gives no record.
template <ColumnName A, ColumnName B, ColumnName C> struct BaseThreePropClassConverter {
    template <class M> bool operator()(const SheetRow& row, std::string_view, std::vector<M>& records) const {
        records.clear();
        EachGroup([&](const std::string& ending) {
            if (!row.Cell(A.Text + ending) || !row.Cell(B.Text + ending)) return;
            M record{};
            record.Declared([&](auto& a, auto& b, auto& c, auto&...) {
                row.Read(A.Text + ending, a);
                row.Read(B.Text + ending, b);
                row.Read(C.Text + ending, c);
            });
            if (record != M{}) records.push_back(std::move(record));
        });
        return true;
    }
};
template <ColumnName A, ColumnName B, ColumnName C> inline constexpr BaseThreePropClassConverter<A, B, C> triples{};

// Two columns whose cells are lists of numbers. The shorter list is filled up with zeros.
void EachListPair(const SheetRow& row, std::string_view a, std::string_view b,
                  const std::function<void(int32_t, int32_t)>& use);

// ---- maps from columns to members

struct SheetColumn {
    std::string_view Name;
    ptrdiff_t Offset;
    bool (*Convert)(const SheetRow&, std::string_view cell, void* member);
    std::string (*Wanted)(); // what the cell may hold, for messages
};
void FindMissingColumns(const SheetSection& section, std::span<const SheetColumn> columns,
                        std::vector<std::string>& faults);
bool ReadSheetRow(const SheetRow& row, std::span<const SheetColumn> columns, void* record, std::string& fault);

std::string WantedNames(const EnumTable& table);
template <class M> std::string WantedCell() {
    if constexpr (Enumeration<M>) return WantedNames(EnumTableOf<M>());
    else if constexpr (std::is_same_v<M, bool>) return "TRUE or FALSE";
    else if constexpr (std::integral<M>) return "a whole number";
    else if constexpr (std::is_same_v<M, Int2>) return "a column and a row, like 3,4";
    else return "a number";
}

template <class T> struct ColumnOf : SheetColumn {
    template <class B, class M, std::default_initializable C = AsIs>
        requires std::derived_from<T, B> && std::predicate<C, const SheetRow&, std::string_view, M&>
    ColumnOf(std::string_view name, M B::* member, C = {})
        : SheetColumn{name, PlaceOf(member),
                      [](const SheetRow& row, std::string_view cell, void* place) {
                          return C{}(row, cell, *static_cast<M*>(place));
                      },
                      WantedCell<M>} {}

private:
    template <class B, class M> static ptrdiff_t PlaceOf(M B::* member) {
        static T sample{};
        return reinterpret_cast<char*>(&(sample.*member)) - reinterpret_cast<char*>(&sample);
    }
};

template <class T> class SheetMap {
public:
    SheetMap(std::initializer_list<ColumnOf<T>> columns) : _columns(columns.begin(), columns.end()) {}
    template <class B>
        requires std::derived_from<T, B>
    SheetMap(const SheetMap<B>& base, std::initializer_list<ColumnOf<T>> more)
        : _columns(base.Columns().begin(), base.Columns().end()) {
        _columns.insert(_columns.end(), more.begin(), more.end());
    }
    std::span<const SheetColumn> Columns() const { return _columns; }

    bool Read(const SheetRow& row, T& record, std::string& fault) const {
        return ReadSheetRow(row, _columns, &record, fault);
    }
    // Rows that can't be read are left out and reported in `faults`.
    std::vector<T> ReadAll(const SheetSection& section, std::vector<std::string>& faults) const {
        FindMissingColumns(section, _columns, faults);
        std::vector<T> records;
        for (auto& line : section.Lines) {
            T record{};
            std::string fault;
            if (Read(section.Row(line), record, fault)) records.push_back(std::move(record));
            else faults.push_back(section.PlaceOf(line) + ": " + fault);
        }
        return records;
    }

private:
    std::vector<SheetColumn> _columns;
};

} // namespace engine
