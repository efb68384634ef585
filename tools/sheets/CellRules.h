#pragma once
#include "engine/core/Sheet.h"

// What the cells of a column may hold.
struct CellRule {
    std::string Wanted = {};                           // for messages: "a whole number of at least 0"
    std::function<bool(const std::string&)> Fits = {}; // empty: any text is allowed
    std::string_view Table = {}, Column = {};          // the cell must be a value of this column in this table
    bool IsList = false;                               // several values with commas between them
    bool MayBeEmpty = false;
    std::vector<std::string> Each = {}; // the game looks up these words, so each needs a row
};

CellRule AnyText();
CellRule Number(int32_t least = 0, int32_t most = INT32_MAX);
CellRule Factor();                        // 1.5
CellRule Percent(double most = HUGE_VAL); // 25%
CellRule Dollars();                       // more than 0, because a price of 0 would give the thing away
CellRule YesNo();
CellRule Colour();
constexpr int32_t BoardColumns = 7, BoardRows = 8;
CellRule BoardCell();
CellRule OneOf(std::vector<std::string> words);
CellRule EachOf(std::vector<std::string> words); // besides, each word needs a row
CellRule NameIn(std::string_view table, std::string_view column);

CellRule ListOf(CellRule rule);
CellRule OrNothing(CellRule rule);
CellRule Worded(std::string wanted, CellRule rule); // the same rule, but with its own message

std::vector<std::string> Split(std::string_view text); // splits at spaces

template <Enumeration E> std::vector<std::string> DisplayNames() {
    std::vector<std::string> names;
    for (auto& member : EnumTableOf<E>().Members) names.emplace_back(member.Display);
    return names;
}

template <Enumeration E> CellRule Member() { // accepts names in any letter case
    auto rule = OneOf(DisplayNames<E>());
    rule.Fits = [](auto& cell) { return EnumTableOf<E>().ByText(cell) != nullptr; };
    return rule;
}

template <Enumeration E> CellRule MemberNumber() {
    std::string wanted = "the number of a kind:";
    for (auto& member : EnumTableOf<E>().Members)
        wanted += Format(" %d ", int(member.Value)) + std::string(member.Name);
    return {wanted, [](auto& cell) {
                int32_t number;
                return IntegerFromText(cell, number) && EnumTableOf<E>().ByValue(number);
            }};
}
