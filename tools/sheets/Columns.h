#pragma once
#include "tools/sheets/CellRules.h"

struct ColumnRule {
    std::string_view Names; // the columns, with spaces between them. item_id also means item_id_1 to item_id_6
    CellRule Cell;
    std::string_view Table = {}; // the only table that this rule is for; empty: all tables without an earlier rule
};

// Some columns must count 1, 2, 3 without a gap, because the game stops at a gap. The last number is
// from Least to Most.
struct Count {
    int32_t Least = 0; // 0: gaps are fine, and Most says how many rows there may be
    int32_t Most = 0;  // 0: the column may have any numbers
};

// The columns that together identify a row of a table. A column that counts starts again at 1 for each value of the
// columns before it.
struct TableKey {
    std::string_view Table;
    std::vector<std::pair<std::string_view, Count>> Columns;
};

// Columns that together name a row of another table, like a collection and a rank. If the last column has 0, the
// cells refer to no row.
struct RowReference {
    std::vector<std::string_view> Columns;
    std::string_view Table;
    std::vector<std::string_view> Key; // the names of these columns in that table
};

// Rows that belong together, like a sketchbook and its reward: for each value that these columns have in the first
// table, the second one needs a row, too.
struct RowNeed {
    std::vector<std::string_view> Columns;
    std::string_view By, In;
    std::string_view Switch = {}; // the column of the first table that can switch off a row, which then needs nothing
};

// What starts a story or an offer: if its column `trigger` has this word, its `trigger_id` must be a value of this
// column in this table.
struct Trigger {
    std::string_view Word, Table, Column;
};

const ColumnRule* FindColumnRule(std::string_view table, std::string_view column); // nullptr: it has no rule yet
std::span<const TableKey> TableKeys();
std::span<const RowReference> RowReferences();
std::span<const RowNeed> RowNeeds();
std::span<const Trigger> Triggers();
