#include "Domains/Items/Tests/Studio.h"
#include "tools/tests/Slowness.h"
#include <chrono>
#include <iostream>

// Run with: ottilie-tests --test-suite=speed --no-skip, from an optimised build.
TEST_CASE_FIXTURE(BoardRules, "a million merges a second" * doctest::test_suite("speed") * doctest::skip()) {
    Owner me;
    int64_t told = 0, merges = 0;
    me.Listen(Board.ItemsMerged, [&](Int2, Int2, const GridItemPtr&) { ++told; });
    auto* shirt = Items.GetItem(1401);
    auto start = std::chrono::steady_clock::now();
    while (merges < 1'000'000) {
        Board.FillGridWith(shirt, {});
        for (int32_t x = 0; x < 7; ++x)
            for (int32_t y = 0; y < 8; y += 2) merges += Board.TryMergeItemsAt({x, y}, {x, y + 1}) != nullptr;
        Board.ClearGrid();
    }
    double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() / Slowness();
    CHECK(told == merges);
    std::cout << "board: " << double(merges) / seconds / 1e6 << " million merges a second, at least 1.8\n";
    CHECK(double(merges) / seconds >= 1.8e6);
}
