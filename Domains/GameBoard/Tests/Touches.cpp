/*
 * Plays the board by touch: taps, drags and single presses go in, and the tests check which items
 * lie where, what was paid and what is selected or lit. Tap and Drag take whole cells, while
 * DragAt, Press and MoveTo take exact points, where cell {3, 3} has its middle at {3.5, 3.5}. A
 * first tap only selects, so the number of taps in a test is one higher than the number of uses
 * unless the item was selected before.
 */
#include "Domains/GameBoard/Tests/PlayedBoard.h"

TEST_CASE_FIXTURE(PlayedBoard, "a dropped item merges, moves, changes places or goes back") {
    Put(1401, {0, 0}), Put(1401, {3, 0}), Put(1501, {5, 0}), Put(1402, {1, 5});
    Board.AddItemAt({6, 7}, Items.GetBoxItem(), true);
    Open();
    Drag({0, 0}, {0, 4});
    CHECK(IdAt({0, 4}) == 1401);
    CHECK(View.Framed == Board.GetItemAt({0, 4}));
    Drag({0, 4}, {3, 0});
    CHECK(IdAt({3, 0}) == 1402);
    CHECK(IdAt({0, 4}) == 0);
    CHECK(Around.Player.MergeCount == 1);
    // 1402 and 1501 don't merge, so they swap cells and the count stays at 4.
    Drag({3, 0}, {5, 0}); // not a pair: the other one makes room
    CHECK(IdAt({5, 0}) == 1402);
    CHECK(Board.GridItemsCount() == 4);
    // A locked box and two places off the board. Each time the item has to return to its cell, and
    // its picture to the exact middle.
    for (Int2 nowhere : {Int2{6, 7}, Int2{-2, 3}, Int2{4, 9}}) {
        Drag({5, 0}, nowhere);
        CHECK(IdAt({5, 0}) == 1402);
        CHECK(View.Find(Board.GetItemAt({5, 0}))->At == View.Middle({5, 0}));
    }
}

TEST_CASE_FIXTURE(PlayedBoard, "near its partner an item lands on it, but a tap is not a drop") {
    Put(1401, {2, 2}), Put(1401, {3, 2}), Put(1401, {5, 5});
    Open();
    // Pressed and released at the same point, 0.05 from the twin in {3, 2}. Without movement this
    // must not merge.
    DragAt({2.95f, 2.5f}, {2.95f, 2.5f});
    CHECK(Board.GridItemsCount() == 3);
    // The height 3.02 already belongs to cell {3, 3}, but the twin's cell ends at 3, only 0.02
    // away, so the item merges with it.
    DragAt({5.5f, 5.5f}, {3.4f, 3.02f}); // over the free cell above it
    CHECK(IdAt({3, 2}) == 1402);
}

TEST_CASE_FIXTURE(PlayedBoard, "the first tap selects, the second uses") {
    auto closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {3, 3}));
    Put(1401, {0, 0});
    Open();
    Tap({3, 3});
    CHECK(Board.GridItemsCount() == 2);
    Tap({3, 3});
    // The second and third tap each give an item for one energy: 2 items become 4, and the case
    // goes from 30 to 28.
    Tap({3, 3});
    CHECK(Board.GridItemsCount() == 4);
    CHECK(Amount(CurrencyType::Energy) == 98);
    CHECK(closet->AvailableSpawnCount() == 28);
    Tap({0, 0}); // after another item was selected, this one has to be selected again
    Tap({3, 3});
    CHECK(Board.GridItemsCount() == 4);
    Tap({0, 0});
    // The swap brings the case to {0, 0} already selected, so the next tap uses it at once.
    Drag({3, 3}, {0, 0}); // after changing places it is selected, as after a move
    Tap({0, 0});
    CHECK(Board.GridItemsCount() == 5);
    // Spawning is blocked for as long as this handle is held; reset ends the block.
    auto lesson = closet->SpawnsBlocked.Hold();
    Tap({0, 0});
    CHECK(Board.GridItemsCount() == 5);
    lesson.reset();

    // Without energy the tap asks for the popup and takes nothing from the case, which keeps the
    // 27 left after three uses.
    Set(CurrencyType::Energy, 0);
    Tap({0, 0});
    CHECK(Board.GridItemsCount() == 5);
    CHECK(closet->AvailableSpawnCount() == 27);
    CHECK(Popups.Asked == std::vector{PopupType::OutOfEnergy});
}

TEST_CASE_FIXTURE(PlayedBoard, "a lesson may refill a case while it gives something") {
    auto closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {3, 3}));
    Open();
    Owner lesson;
    std::vector<int32_t> given;
    lesson.Listen(Board.ItemSpawned, [&](const GridItemPtr& item, Int2, Int2) {
        // Runs in the middle of the first spawn, before the id is noted, so the case is refilled
        // just once.
        if (given.empty()) closet->OverrideItemsToSpawn({1501, 1701});
        given.push_back(item->Id());
    });
    // One tap selects and three use. The first item comes from the old content, the next two from
    // the new list in its order.
    for (int tap = 0; tap < 4; ++tap) Tap({3, 3});
    REQUIRE(given.size() == 3);
    CHECK(given[1] == 1501);
    CHECK(given[2] == 1701);
}

TEST_CASE_FIXTURE(PlayedBoard, "a case is used in its own cell, however far the finger moves") {
    auto closet = Put(1304, {3, 3});
    Open();
    Tap({3, 3});
    // Moves 0.4 in both directions but stays inside {3, 3}, so it counts as a use: one item comes
    // out, and the case is back in the middle.
    DragAt({3.5f, 3.5f}, {3.9f, 3.9f});
    CHECK(Board.GridItemsCount() == 2);
    CHECK(View.Find(closet)->At == View.Middle({3, 3}));
    CHECK(!closet->Dragged());
}

TEST_CASE_FIXTURE(PlayedBoard, "a press on a locked box leaves the selected item alone") {
    auto shirt = Put(1401, {0, 0});
    Board.AddItemAt({4, 4}, Items.GetBoxItem(), true);
    Open();
    Tap({0, 0});
    // The drag starts on the box, so it must neither move the box nor carry the selected shirt to
    // {5, 5}.
    Drag({4, 4}, {5, 5});
    CHECK(shirt->Coordinates == Int2{0, 0});
    CHECK(Board.SelectedItem() == shirt);
    // A press on an empty cell, unlike one on a box, takes the frame away.
    Drag({6, 6}, {0, 0}); // an empty cell
    CHECK(!View.Framed);
}

TEST_CASE_FIXTURE(PlayedBoard, "lessons open some cells only, and locked input moves nothing") {
    Put(1401, {0, 0}), Put(1401, {1, 0}), Put(1401, {5, 5}), Put(1501, {2, 0});
    Open();
    Board.RestrictCells({{0, 0}, {1, 0}, {2, 0}});
    // The first pass brings 1401 to {2, 0} and 1501 to {0, 0}; the second swaps them back, so the
    // checks below find 1401 in {0, 0} again.
    for (int32_t there : {1401, 1501}) { // they change places, so both can still be touched
        Drag({0, 0}, {2, 0});
        CHECK(IdAt({2, 0}) == there);
    }
    // One drag starts outside the open cells and the other ends outside them. Both must leave the
    // four items where they are.
    Drag({5, 5}, {1, 0});
    Drag({0, 0}, {4, 4});
    CHECK(Board.GridItemsCount() == 4);
    CHECK(IdAt({0, 0}) == 1401);
    Input.LockInput(true);
    Drag({0, 0}, {1, 0});
    CHECK(Board.GridItemsCount() == 4);
    Input.LockInput(false);
    Drag({0, 0}, {1, 0});
    CHECK(IdAt({1, 0}) == 1402);
}

TEST_CASE_FIXTURE(PlayedBoard, "the closest partner of a dragged item is lit, and only while it is dragged") {
    auto near = Put(1401, {1, 0}), far = Put(1401, {6, 0});
    Put(1401, {0, 0});
    Open();
    Press({0.5f, 0.5f});
    MoveTo({1.5f, 1.5f});
    CHECK(near->Highlighted());
    // Now far's middle is about 1.4 away and near's about 4.1, so the light has to change over.
    MoveTo({5.5f, 1.5f});
    CHECK(!near->Highlighted());
    CHECK(far->Highlighted());
    // Lets go off the board, so no merge happens and only the end of the drag can put out the
    // light.
    LetGo({-1, 5});
    CHECK(!far->Highlighted());
}

TEST_CASE_FIXTURE(PlayedBoard, "packs empty themselves, currency is collected, a full board says so") {
    Offer = {Items.GetItem(1402)};
    Put(1901, {3, 3}), Put(2001, {0, 7}), Put(303, {6, 0});
    Open();
    // One tap to select and four uses. The emptied pack disappears, so 3 items become 3 - 1 + 4 =
    // 6.
    for (int tap = 0; tap < 5; ++tap) Tap({3, 3});
    CHECK(IdAt({3, 3}) == 0);
    CHECK(Board.GridItemsCount() == 6);
    // After the selecting tap, each of the three uses gives the 1402 from Offer.
    for (int tap = 0; tap < 4; ++tap) Tap({0, 7});
    CHECK(Board.FindItemsWithId(1402).size() == 3);
    Tap({6, 0}), Tap({6, 0});
    CHECK(Amount(CurrencyType::Coins) == 30);
    CHECK(IdAt({6, 0}) == 0);

    Put(1304, {3, 3});
    View.AddViewFor(Board.GetItemAt({3, 3}), {3, 3});
    Board.FillGridWith(Items.GetItem(2301), {});
    // The second tap finds no free cell: the view reports a full board once, and no energy is
    // spent.
    Tap({3, 3}), Tap({3, 3});
    CHECK(View.FullBoards == 1);
    CHECK(Amount(CurrencyType::Energy) == 100);
}

TEST_CASE_FIXTURE(PlayedBoard, "merges of high ranks give a star once stars are available") {
    // The feature opens in episode 2 in the first pass and in episode 1 in the second. The fixture
    // lives through both, so the grid is cleared each time.
    for (bool stars : {false, true}) {
        Settings.FeatureReleaseConfigs = {{FeatureType::SpawnedStars, stars ? 1 : 2}};
        Lessons.LoadConfiguration(Settings);
        Board.ClearGrid();
        Put(1403, {0, 0}), Put(1403, {1, 0}), Put(1404, {5, 0}), Put(1404, {6, 0});
        Put(504, {0, 7}), Put(504, {1, 7});
        Open();
        Drag({0, 0}, {1, 0});
        Drag({5, 0}, {6, 0});
        Drag({0, 7}, {1, 7}); // merging stars gives no star
        // Of the two shirt merges just one gives a star, so the check also fails if the lower rank
        // starts giving them.
        CHECK(Board.FindItemsWithId(501).size() == (stars ? 1 : 0));
    }
}

TEST_CASE_FIXTURE(PlayedBoard, "boosters") {
    auto closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {3, 3}));
    Put(2201, {0, 0}), Put(2301, {1, 0}), Put(2401, {2, 0}), Put(2501, {4, 0}), Put(1402, {5, 0}), Put(1408, {6, 0});
    Open();
    // None of these uses is allowed. The seven items must remain, and a refused booster must not
    // be lost or swap places with its target.
    Drag({0, 0}, {3, 3});     // a case that isn't empty takes no booster
    Tap({1, 0}), Tap({1, 0}); // without an empty case there is no time to skip
    Drag({4, 0}, {6, 0});     // the wand only works on ordinary things below the highest rank
    Drag({4, 0}, {3, 3});
    Drag({4, 0}, {0, 0});
    CHECK(Board.GridItemsCount() == 7);
    CHECK(IdAt({0, 0}) == 2201);

    closet->HandleFirstSpawn();
    closet->MarkAsEmpty();
    float before = closet->CurrentTime();
    // Forgets earlier saves, so the check sees that using the booster saves exactly once.
    Saves.clear();
    Drag({0, 0}, {3, 3});
    CHECK(Saves == std::vector<std::string>{"Booster Used"});
    CHECK(IdAt({0, 0}) == 0);
    CHECK(closet->AvailableSpawnCount() == 3);
    Set(CurrencyType::Energy, 100);
    Tap({3, 3}), Tap({3, 3});
    CHECK(closet->AvailableSpawnCount() == 2);
    // Measured before the booster was used: more than 500 seconds were left, so the time skip
    // below has real waiting to remove.
    CHECK(before > 500);
    Tap({1, 0}), Tap({1, 0}); // half an hour
    CHECK(IdAt({1, 0}) == 0);
    CHECK(closet->CurrentStatus() == ItemCaseChargingStatus::ReadyForFirstInput);

    // The wand raises 1402 to 1403 and is used up. The result has to count as discovered, as after
    // a normal merge.
    Drag({4, 0}, {5, 0});
    CHECK(IdAt({4, 0}) == 0);
    CHECK(IdAt({5, 0}) == 1403);
    CHECK(Items.CheckIfDiscovered(Items.GetItem(1403)));
    Tap({2, 0}), Tap({2, 0});
    CHECK(IdAt({2, 0}) == 0);
}
