/*
 * Resolves cells and tables by column name and title over the parsed sheets. A CellPlace finds its
 * neighbours within one row, Value joins such neighbours into a key, and Values collects the keys
 * of a whole table. A collected set is kept for later calls, so rows added to a table afterwards
 * don't show up in it.
 */
#include "tools/sheets/Tables.h"
#include "Domains/Data/Items/ItemEnums.h"

std::string_view WithoutNumber(std::string_view column) {
    // Just one digit is cut off: item_id_2 gives item_id, but item_id_12 stays whole.
    bool isRepeated = column.size() > 2 && column[column.size() - 2] == '_' && std::isdigit(uint8_t(column.back()));
    return isRepeated ? column.substr(0, column.size() - 2) : column;
}

const std::string* CellPlace::Find(std::string_view column) const {
    // The numbered column wins; without an item_rank_2, item_id_2 falls back to the plain
    // item_rank.
    auto number = std::string_view(Name()).substr(WithoutNumber(Name()).size());
    auto cell = Row().Cell(std::string(column) + std::string(number));
    return cell ? cell : Row().Cell(column);
}

const std::string& CellPlace::Beside(std::string_view column) const {
    static const std::string none;
    auto* cell = Find(column);
    return cell ? *cell : none;
}

int32_t CellPlace::NumberBeside(std::string_view column) const {
    int32_t number = 0;
    IntegerFromText(Beside(column), number);
    return number;
}

const SheetSection* SheetTables::Find(std::string_view title) const {
    for (auto& [name, sheet] : Sheets)
        if (auto section = sheet.Find(title)) return section;
    return nullptr;
}

std::string SheetTables::Plain(std::string_view text) {
    auto* collection = EnumTableOf<ItemCollectionType>().ByName(text);
    return collection ? std::to_string(collection->Value) : std::string(text);
}

std::string SheetTables::Value(const CellPlace& cell, const ColumnNames& columns) {
    std::string value;
    for (auto column : columns) {
        auto& text = cell.Beside(column);
        // A partial key could equal a key of fewer columns, so one gap empties it.
        if (text.empty()) return {};
        value += (value.empty() ? "" : "/") + Plain(text);
    }
    return value;
}

const std::set<std::string>* SheetTables::Values(std::string_view title, const ColumnNames& columns) {
    auto section = Find(title);
    if (!section) return nullptr;
    // The column names are kept as views, so their text must outlive this object.
    auto [found, isNew] = _values.try_emplace({section->Title, columns});
    if (isNew)
        for (auto& line : section->Lines) found->second.insert(Value({*section, line, 0}, columns));
    return &found->second;
}
