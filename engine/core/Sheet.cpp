/*
 * Cuts CSV text into the tables that stand side by side in it, and turns their cells into members
 * of records. The Sheet constructor splits the columns by title and keeps the lines that hold
 * data. ReadSheetRow then looks up each mapped column in a row and lets its converter write into
 * the record, mostly through the CellTo functions. A cell that doesn't fit comes back as false
 * with a fault text.
 */
#include "engine/core/Sheet.h"
#include "engine/core/ByteMark.h"
#include "engine/core/Csv.h"

#include <charconv>

namespace engine {

// If a name occurs twice, the first column wins. Callers rely on the difference between null and
// empty: ReadSheetRow skips a missing column but still converts an empty cell. The result points
// into the row's cells, so it lasts no longer than they do.
const std::string* SheetRow::Cell(std::string_view name) const {
    static const std::string none;
    for (size_t i = 0; i < Names.size(); ++i)
        if (Names[i] == name) return i < Cells.size() ? &Cells[i] : &none;
    return nullptr;
}

// ---- cutting a sheet

namespace {
struct SectionColumns {
    size_t Start, End; // the columns with data. Blank names at either edge belong to no section
};
} // namespace

static SectionColumns NameColumns(SheetSection& section, const std::vector<std::string>& names, size_t start,
                                  size_t end) {
    // Blanks before the first name push Start right, and a blank after it pulls End left. For
    // SLOTS in the header's example, columns 0 to 3 with the third name blank become Start 0, End
    // 2. If all names are blank, Start reaches End and the section gets no lines.
    SectionColumns columns{start, end};
    for (size_t c = start; c < end; ++c) {
        bool blank = c >= names.size() || names[c].empty();
        if (!blank) section.Names.push_back(names[c]);
        else if (c == columns.Start) ++columns.Start;
        else columns.End = std::min(columns.End, c);
    }
    return columns;
}

Sheet::Sheet(std::string_view name, std::string_view text) : Name(name) {
    text = WithoutByteMark(text);
    std::vector<std::vector<std::string>> rows;
    for (size_t start = 0; start < text.size();) {
        auto end = std::min(text.find('\n', start), text.size());
        rows.push_back(ParseCsvLine(text.substr(start, end - start)));
        start = end + 1;
    }
    if (rows.size() < 2) return;
    auto& titles = rows[0];
    for (size_t start = 0; start < titles.size(); ++start) {
        if (titles[start].empty()) continue;
        // A table reaches to the next title, and the last one to the end of the title row, so
        // names beyond that row's last cell belong to no table.
        size_t end = start + 1;
        while (end < titles.size() && titles[end].empty()) ++end;
        SheetSection section{Name, titles[start], {}, {}};
        auto columns = NameColumns(section, rows[1], start, end);
        for (size_t r = 2; r < rows.size(); ++r) {
            // Both ends are clamped because a row may be shorter than the names. With 2 cells and
            // columns 3 to 5, the range is empty and the line is dropped.
            auto from = rows[r].begin() + ptrdiff_t(std::min(columns.Start, rows[r].size()));
            auto to = rows[r].begin() + ptrdiff_t(std::min(columns.End, rows[r].size()));
            if (std::any_of(from, to, [](auto& cell) { return !cell.empty(); }))
                section.Lines.push_back({{from, to}, int(r + 1)});
        }
        Sections.push_back(std::move(section));
    }
}

const SheetSection* Sheet::Find(std::string_view title) const {
    for (auto& section : Sections)
        if (section.Title == title) return &section;
    return nullptr;
}

// ---- cells

bool CellToDouble(std::string_view cell, double& value) {
    if (cell.starts_with('+')) cell.remove_prefix(1);
    // The whole cell must be a number, so "12x" fails, though value may already hold 12 by then.
    // from_chars takes no plus sign, hence the line above, and it reads "inf" and "nan", which
    // isfinite turns away.
    auto read = std::from_chars(cell.data(), cell.data() + cell.size(), value);
    return read.ec == std::errc{} && read.ptr == cell.data() + cell.size() && std::isfinite(value);
}

bool CellToBool(std::string_view cell, bool& value) {
    auto isOneOf = [&](std::initializer_list<std::string_view> words) {
        return std::ranges::any_of(words, [&](auto word) { return SameName(cell, word); });
    };
    bool isYes = isOneOf({"true", "yes", "y", "1"});
    if (!isYes && !isOneOf({"false", "no", "n", "0"})) return false;
    value = isYes;
    return true;
}

std::vector<std::string> CellToList(std::string_view cell) {
    std::vector<std::string> texts;
    // The <= gives a trailing comma its empty last item: "1," yields "1" and "". An empty cell
    // yields no items at all.
    for (size_t start = 0; !cell.empty() && start <= cell.size();) {
        auto end = std::min(cell.find(',', start), cell.size());
        auto text = cell.substr(start, end - start);
        while (text.starts_with(' ')) text.remove_prefix(1);
        while (text.ends_with(' ')) text.remove_suffix(1);
        texts.emplace_back(text);
        start = end + 1;
    }
    return texts;
}

std::vector<int32_t> CellToNumbers(std::string_view cell) {
    std::vector<int32_t> numbers;
    // The zero is added before reading, so an unreadable item keeps its place and later items
    // still pair up in EachListPair.
    for (auto& text : CellToList(cell)) IntegerFromText(text, numbers.emplace_back(0));
    return numbers;
}

bool CellToInt2(std::string_view cell, Int2& value) {
    auto texts = CellToList(cell);
    // Reads into a local, so value is unchanged unless both numbers fit. The overload below relies
    // on that.
    Int2 read;
    if (texts.size() != 2 || !IntegerFromText(texts[0], read.X) || !IntegerFromText(texts[1], read.Y)) return false;
    value = read;
    return true;
}

Int2 CellToInt2(std::string_view cell) {
    Int2 value;
    CellToInt2(cell, value);
    return value;
}

bool PercentageConverter::operator()(const SheetRow&, std::string_view cell, Decimal& value) const {
    bool sign = cell.ends_with('%');
    if (sign) cell.remove_suffix(1);
    if (!Decimal::Parse(cell, value)) value = {};
    if (sign) value = value.Hundredth();
    return true;
}
bool PercentageConverter::operator()(const SheetRow& row, std::string_view cell, float& value) const {
    // Goes through Decimal so that both overloads accept the same text. The result can be ignored
    // because the Decimal overload always returns true.
    Decimal exact;
    (*this)(row, cell, exact);
    value = float(exact.ToDouble());
    return true;
}

// ---- repeated columns

void EachGroup(const std::function<void(const std::string&)>& read) {
    read("");
    for (int i = 1; i <= 6; ++i) read("_" + std::to_string(i));
}

void EachListPair(const SheetRow& row, std::string_view a, std::string_view b,
                  const std::function<void(int32_t, int32_t)>& use) {
    EachGroup([&](const std::string& ending) {
        auto cellA = row.Cell(std::string(a) + ending), cellB = row.Cell(std::string(b) + ending);
        if (!cellA || !cellB) return;
        auto first = CellToNumbers(*cellA), second = CellToNumbers(*cellB);
        // "1,2,3" beside "10" gives (1,10), (2,0) and (3,0). Two empty cells give no pairs.
        auto count = std::max(first.size(), second.size());
        first.resize(count);
        second.resize(count);
        for (size_t i = 0; i < count; ++i) use(first[i], second[i]);
    });
}

// ---- rows

std::string WantedNames(const EnumTable& table) {
    std::string names = "one of ";
    for (auto& member : table.Members) {
        // Checked before a name is added, so the text can pass 200 characters by one name and the
        // dots.
        if (names.size() > 200) return names + "...";
        names += (&member == table.Members.data() ? "" : ", ") + std::string(member.Name);
    }
    return names;
}

void FindMissingColumns(const SheetSection& section, std::span<const SheetColumn> columns,
                        std::vector<std::string>& faults) {
    for (auto& column : columns)
        if (!column.Name.empty() && std::ranges::find(section.Names, column.Name) == section.Names.end())
            faults.push_back(section.Sheet + ", " + section.Title + ": the column \"" + std::string(column.Name) +
                             "\" is missing");
}

bool ReadSheetRow(const SheetRow& row, std::span<const SheetColumn> columns, void* record, std::string& fault) {
    for (auto& column : columns) {
        auto cell = row.Cell(column.Name);
        // A missing named column is no fault here, since FindMissingColumns reports it. A column
        // named "" finds no cell, because sections hold no blank names, but its converter still
        // runs, with empty text and the whole row.
        if (!cell && !column.Name.empty()) continue;
        std::string_view text = cell ? *cell : std::string_view();
        if (column.Convert(row, text, static_cast<char*>(record) + column.Offset)) continue;
        // Columns before this one have already been written, so the caller must drop the
        // half-filled record, as ReadAll does.
        fault = "column \"" + std::string(column.Name) + "\" cannot take \"" + std::string(text) + "\", it wants " +
                column.Wanted();
        return false;
    }
    return true;
}

} // namespace engine
