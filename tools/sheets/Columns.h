#pragma once
#include "tools/sheets/CellRules.h"

struct ColumnRule {
    std::string_view Names; // with blanks between them; item_id is item_id_1 to item_id_6, too
    CellRule Cell;
    std::string_view Table = {}; // the only one for which this line counts; none: all others
};

// The numbers of a column begin with 1 and leave none out, because the game stops at a gap.
struct Count {
    int32_t Least = 0, Most = 0; // how far they go; 0: they may be any numbers
};

// Columns that tell the rows of a table apart. Numbers count up among the rows that agree in the columns before them.
struct TableKey {
    std::string_view Table;
    std::vector<std::pair<std::string_view, Count>> Columns;
};

// Columns that together name a row of another table, like a collection and a rank. A last one of 0 names none.
struct RowReference {
    std::vector<std::string_view> Columns;
    std::string_view Table;
    std::vector<std::string_view> Key; // what these columns are called there
};

// The number behind these words says which row of a table starts a story or an offer.
struct Trigger {
    std::string_view Word, Table, Column;
};

const ColumnRule* FindColumnRule(std::string_view table, std::string_view column); // nullptr: nobody has described it
std::span<const TableKey> TableKeys();
std::span<const RowReference> RowReferences();
std::span<const Trigger> Triggers();
