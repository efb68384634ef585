/*
 * Checks the arithmetic that links cells to positions in the world, and the number of pieces in
 * which a currency flies.
 */
#include "Domains/Data/Items/Grid/GameGrid.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"

TEST_CASE("cells are found by their position, and positions by their cell") {
    GameGrid<const char*> grid(7, 8, {1.5f, 2}, {-5, -8});
    // The corner of the cell is -5 + 2 * 1.5 = -2 and -8 + 3 * 2 = -2. The adjusted position adds
    // half a cell, 0.75 and 1.
    CHECK(grid.GetWorldPosition({2, 3}) == Vec2{-2, -2});
    CHECK(grid.GetAdjustedWorldPosition({2, 3}) == Vec2{-1.25f, -1});
    CHECK(grid.GetCoordinatesFor({-1.25f, -1}) == Int2{2, 3});
    CHECK(grid.GetFloatCoordinatesForMousePosition({-1.25f, -1}) == Vec2{2, 3});
    // Just left of the grid must give column -1; cutting off the fraction would give 0, a valid
    // cell.
    CHECK(grid.GetCoordinatesFor({-5.01f, -8}) == Int2{-1, 0});

    for (auto [cell, name] : {std::pair{Int2{0, 0}, "a"}, {{1, 0}, "b"}, {{1, 1}, "c"}, {{6, 7}, "d"}, {{7, 7}, "x"}})
        grid.SetGridObject(cell, name);
    CHECK(grid.GetAllGridItems().size() == 4);
    CHECK(!grid.GetGridObject({7, 7}));
    CHECK(grid.GetNeighbours({0, 0}) ==
          std::array<const char*, 4>{nullptr, nullptr, grid.GetGridObject({1, 0}), nullptr});
    // Diagonals count as one step here: b and c are in the first ring, and d at {6, 7} is in the
    // seventh.
    auto rings = grid.GetNeighborsInIterations({0, 0}, 7);
    CHECK(rings[0].size() == 2);
    CHECK(rings[6].size() == 1);
}

TEST_CASE("larger amounts of a currency fly as more pieces") {
    CurrenciesVisualConfiguration look;
    auto coins = ItemCollectionType::Coins;
    look.CollectionConfigurations = {{coins, {{100, 20, 0.1f}, {1000, 30, 0.01f}, {0, 8, 1}}}};
    // The highest limit not above the amount decides, whatever the order of the rows. 150 * 0.1 =
    // 15 stays below its maximum of 20, while 5000 * 0.01 = 50 is cut to 30. Without a fitting row
    // the answer is 10.
    for (auto [amount, pieces] : {std::pair{50, 8}, {150, 15}, {5000, 30}, {-1, 10}})
        CHECK(look.GetParticlesAmount(amount, coins) == pieces);
    CHECK(look.GetParticlesAmount(50, ItemCollectionType::Gems) == 10);
}
