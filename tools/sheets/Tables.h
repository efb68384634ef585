#pragma once
#include "Domains/Data/Configuration/Parsing/BaseCsvParser.h"

using ColumnNames = std::vector<std::string_view>;

struct CellPlace {
    const SheetSection& Section;
    const SheetSection::Line& Line;
    size_t Column = 0;

    const std::string& Name() const { return Section.Names[Column]; }
    const std::string& Text() const { return *Row().Cell(Name()); }
    SheetRow Row() const { return Section.Row(Line); }
    // The cell of another column in the same row. Beside item_id_2, item_rank is item_rank_2.
    const std::string* Find(std::string_view column) const;   // nullptr: no such column
    const std::string& Beside(std::string_view column) const; // "": no such column, or an empty cell
    int32_t NumberBeside(std::string_view column) const;      // 0: there is none
};

std::string_view WithoutNumber(std::string_view column); // item_id for item_id_2

// All tables of all sheets, except sheets that can't be read.
class SheetTables {
public:
    const SheetSection* Find(std::string_view title) const;
    // The values of these columns in all rows, like "14/3" for a collection and a rank. Returns nullptr if there is no
    // such table.
    const std::set<std::string>* Values(std::string_view title, const ColumnNames& columns);
    static std::string Value(const CellPlace& cell, const ColumnNames& columns); // its row's values; "": one is empty
    static std::string Plain(std::string_view cell); // the number of a collection if the cell has its name

    template <class F> void EachCell(F&& use) const { // skips empty cells
        for (auto& [name, sheet] : Sheets)
            for (auto& section : sheet.Sections)
                for (auto& line : section.Lines)
                    for (size_t i = 0; i < std::min(line.Cells.size(), section.Names.size()); ++i)
                        if (!line.Cells[i].empty()) use(CellPlace{section, line, i});
    }
    std::map<std::string, Sheet, std::less<>> Sheets;

private:
    std::map<std::pair<std::string_view, ColumnNames>, std::set<std::string>> _values;
};
