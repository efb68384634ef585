#include "Domains/Items/Tests/Studio.h"

static void PutMany(BoardRules& rules, int32_t id, int32_t count) {
    for (int32_t i = 0; i < count; ++i) rules.Put(id, rules.Board.GetEmptyCells().front());
}
static std::map<Int2, int32_t> Cells(const GridLayout& layout) {
    std::map<Int2, int32_t> cells;
    for (auto& [cell, item] : layout) cells[cell] = item->Id();
    return cells;
}

TEST_CASE_FIXTURE(BoardRules,
                  "tidying up: each department has its own columns, and the rest goes on top of the others") {
    PutMany(*this, 1701, 20); // sneakers
    PutMany(*this, 1401, 30); // shirts
    PutMany(*this, 2601, 5);  // brushes
    auto cells = Cells(Board.TryGetTidyUpResult({}));
    std::map<Int2, int32_t> expected;
    for (int32_t i = 0; i < 30; ++i) expected[{i / 8, i % 8}] = 1401;
    for (int32_t i = 0; i < 16; ++i) expected[{4 + i / 8, i % 8}] = 1701;
    for (int32_t i = 0; i < 5; ++i) expected[{6, i}] = 2601;
    for (Int2 cell : {Int2{6, 7}, {6, 6}, {3, 7}, {3, 6}}) expected[cell] = 1701;
    CHECK(cells == expected); // 6,5 stays free
}

TEST_CASE_FIXTURE(BoardRules, "tidying up: cases, then needed items, then by collection and rank") {
    for (int32_t id : {1401, 1501, 1403, 1304, 1502, 1303}) PutMany(*this, id, 1);
    auto order = [&](const std::set<int32_t>& needed) {
        std::vector<int32_t> ids;
        for (auto& [cell, item] : Board.TryGetTidyUpResult(needed)) ids.push_back(item->Id());
        return ids;
    };
    CHECK(order({1501, 1401}) == std::vector{1304, 1401, 1501, 1303, 1403, 1502});
    CHECK(order({}) == std::vector{1304, 1303, 1403, 1401, 1502, 1501});
}

TEST_CASE_FIXTURE(BoardRules, "a tidy-up moves everything or nothing") {
    PutMany(*this, 301, 9);
    auto selected = Board.GetItemAt({1, 0});
    Board.SelectGridItem(selected, false);
    Board.ReleaseItem(selected);
    auto layout = Board.TryGetTidyUpResult({});
    Put(1401, {6, 6}); // a gift has been added since
    LogCatcher log;
    CHECK(!Board.ApplyTidyUpResult(layout));
    CHECK(Board.GetItemAt({6, 6}));
    CHECK(Board.ApplyTidyUpResult(Board.TryGetTidyUpResult({})));
    CHECK(Board.GetItemAt({0, 0})->Id() == 1401);
    CHECK(Board.GetItemAt({2, 0})->Id() == 301);
    CHECK(Board.GridItemsCount() == 10);
    CHECK(Board.GridFreeCellsCount() == 46);
    CHECK(!selected->PreviouslyClicked()); // the next tap selects
    Board.MessUp();
    CHECK(Board.GridItemsCount() == 10);
    Put(SpecialItemIds::BoxItemID, Board.GetEmptyCells().front());
    CHECK(!Board.CanTidyUp());
    CHECK(Board.TryGetTidyUpResult({}).empty());
}
