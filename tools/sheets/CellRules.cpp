#include "tools/sheets/CellRules.h"

#include <ranges>

std::vector<std::string> Split(std::string_view text) {
    std::vector<std::string> words;
    for (auto word : std::views::split(text, ' ')) words.emplace_back(std::string_view(word));
    return words;
}

CellRule AnyText() { return {"a text"}; }

CellRule Number(int32_t least, int32_t most) {
    auto limits =
        most == INT32_MAX ? Format("of at least %d", int(least)) : Format("from %d to %d", int(least), int(most));
    return {"a whole number " + limits, [=](auto& cell) {
                int32_t number;
                return IntegerFromText(cell, number) && number >= least && number <= most;
            }};
}

CellRule Factor() {
    return {"a number like 1.5", [](auto& cell) {
                double number;
                return CellToDouble(cell, number) && number >= 0;
            }};
}

CellRule Dollars() {
    return {"a price like 4.99", [](auto& cell) {
                Decimal price;
                return Decimal::Parse(cell, price) && price > Decimal();
            }};
}

CellRule Percent(double most) {
    return {"a percentage like 25%", [=](auto& cell) {
                double number;
                return cell.ends_with('%') && CellToDouble(cell.substr(0, cell.size() - 1), number) && number >= 0 &&
                       number <= most;
            }};
}

CellRule YesNo() {
    return {"TRUE or FALSE", [](auto& cell) {
                bool value;
                return CellToBool(cell, value);
            }};
}

CellRule Colour() {
    return {"a colour like #8E1546", [](auto& cell) {
                return cell.size() == 7 && cell[0] == '#' &&
                       std::ranges::all_of(cell.substr(1), [](char c) { return std::isxdigit(uint8_t(c)); });
            }};
}

CellRule BoardCell() {
    return {"a column from 0 to 6 and a row from 0 to 7, like 3,4", [](auto& cell) {
                Int2 place;
                return CellToInt2(cell, place) && place.X >= 0 && place.X < BoardColumns && place.Y >= 0 &&
                       place.Y < BoardRows;
            }};
}

CellRule OneOf(std::vector<std::string> words) {
    std::string wanted = "one of ";
    for (auto& word : words) wanted += (wanted.size() > 7 ? ", " : "") + word;
    return {wanted, [=](auto& cell) { return std::ranges::count(words, cell) > 0; }};
}

CellRule EachOf(std::vector<std::string> words) {
    auto rule = OneOf(words);
    rule.Each = std::move(words);
    return rule;
}

CellRule NameIn(std::string_view table, std::string_view column) { return {.Table = table, .Column = column}; }

CellRule Worded(std::string wanted, CellRule rule) {
    rule.Wanted = std::move(wanted);
    return rule;
}

CellRule ListOf(CellRule rule) {
    rule.IsList = true;
    return rule;
}

CellRule OrNothing(CellRule rule) {
    rule.MayBeEmpty = true;
    return rule;
}
