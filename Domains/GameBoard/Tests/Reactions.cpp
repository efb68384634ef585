/*
 * Checks how the board answers to finished tasks, sales, splits, gifts and tidying. These arrive
 * as observer events rather than direct calls, so a test sets up settings, a save or items, calls
 * Open, fires the event and then compares cells, currency and the view's counters. Some cases
 * repeat an event or unbind the view midway, to show that nothing is paid twice, placed twice or
 * left locked.
 */
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/GameBoard/Tests/PlayedBoard.h"
#include "engine/core/Loop.h"

TEST_CASE_FIXTURE(PlayedBoard, "a new player's board, and its boxes") {
    // Only these two cells start without a box, so no cell is free yet.
    Settings.InitialBoardItems = {{"shirt", 1401, {2, 4}}, {"shirt", 1401, {3, 4}}};
    // The third number is the episode and the fourth the task that opens the box: {0, 0} waits for
    // task 2, {1, 0} has no task and waits for episode 3, {4, 0} waits for task 7. The last number
    // becomes the box's AssetId.
    Settings.GridUnlockSettings = {{1, {0, 0}, 1, 2, 1}, {2, {1, 0}, 3, {}, 4}, {3, {4, 0}, 1, 7, 1}};
    Lessons.LoadConfiguration(Settings);
    Controller.LoadSavedData(Save);
    CHECK(Board.GridFreeCellsCount() == 0);
    CHECK(Board.GetUnlockedCoordinates().size() == 2);
    CHECK(Items.CheckIfDiscovered(Items.GetItem(1401)));
    CHECK(std::dynamic_pointer_cast<BoxGridItem>(Board.GetItemAt({1, 0}))->AssetId == 4);
    Open();
    TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{1});
    CHECK(IdAt({0, 0}) == SpecialItemIds::BoxItemID);
    TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{2});
    CHECK(IdAt({0, 0}) == 0);
    CHECK(View.Reveals == 3);
    Controller.BindView(nullptr);
    Controller.BindView(&View);
    CHECK(IdAt({4, 0}) == SpecialItemIds::BoxItemID);
    Controller.BindView(nullptr);
    SavedTasks.CurrentEpisodeId = 5; // while the player is in the studio
    Controller.BindView(&View);
    // Episode 5 is later than both 3 and 1, so the two remaining boxes open on binding, though
    // task 7 was never completed. With {0, 0} that makes three free cells.
    CHECK(IdAt({1, 0}) == 0);
    CHECK(IdAt({4, 0}) == 0);
    CHECK(Board.GridFreeCellsCount() == 3);
}

TEST_CASE_FIXTURE(PlayedBoard, "without a thing to begin with there is no first board") {
    // Id 4711 is no known item and {9, 9} lies off the board. Each entry is skipped with one log
    // line, and with nothing left to place, loading throws.
    Settings.InitialBoardItems = {{"unknown", 4711, {2, 4}}, {"beside the board", 1401, {9, 9}}};
    Lessons.LoadConfiguration(Settings);
    LogCatcher log;
    CHECK_THROWS(Controller.LoadSavedData(Save));
    CHECK(log.Lines().size() == 2);
    CHECK(Board.GridItemsCount() == 0);
}

TEST_CASE_FIXTURE(PlayedBoard, "an empty case stays empty when a lesson ends") {
    MainCollection = ItemCollectionType::Pants;
    auto closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {0, 0}));
    Open();
    closet->HandleFirstSpawn();
    // Empties the first round by hand; the loop ends when a pop returns nothing.
    while (closet->PopRandomItemToSpawn()) {}
    closet->MarkAsEmpty();
    MainCollection = {};
    OnVerifyCaseLockedProgression();
    // Neither the progression check nor a finished task may refill the case. Only the 600 seconds
    // that follow bring items.
    TasksObserver::FireEvent<TaskEvent::TaskCompleted>(TaskCompleteData{2});
    CHECK(closet->AvailableSpawnCount() == 0);
    Pass(600);
    closet->UpdateTime();
    CHECK(closet->AvailableSpawnCount() == 20); // the second round and nothing else
    CHECK(!closet->IsInLockedProgression());
}

TEST_CASE_FIXTURE(PlayedBoard, "a saved board continues where it was") {
    Save.ItemData = {{.ID = 1401, .X = 1, .Y = 1}, {.ID = SpecialItemIds::BoxItemID, .X = 2, .Y = 1}};
    Controller.LoadSavedData(Save);
    CHECK(Board.GridItemsCount() == 2);
    CHECK(Save.ActiveCaseTimer);
    Around.Player.VersionHistory = {"1.0.0", "2.6.0"};
    Around.Player.VersionMigrationData = {{"2.6.0", 9}}; // an update doesn't remove boxes
    // The player comes from 1.0.0 to 2.6.0 here, and the box from the save has to survive opening
    // the board.
    Open();
    CHECK(Board.GridItemsCount() == 2);
    CHECK(View.Reveals == 55);
}

TEST_CASE_FIXTURE(PlayedBoard, "selling and taking it back") {
    auto pack = std::dynamic_pointer_cast<SpawningGridItem>(Put(1901, {3, 3}));
    Open();
    Tap({3, 3}), Tap({3, 3});
    // Taken after one use, so the record holds a pack with 3 uses left, which the undo has to
    // restore.
    auto before = ItemLocationData::Of(pack);
    ItemObserver::FireEvent<ItemEvent::ItemSold>(GridItemPtr(pack));
    ItemObserver::FireEvent<ItemEvent::ItemSold>(GridItemPtr(pack)); // the second sale does nothing
    CHECK(Amount(CurrencyType::Coins) == 10);
    CHECK(Around.Player.DidEverSellAnItem);
    CHECK(IdAt({3, 3}) == 0);
    // Takes the old cell, so the pack must come back on another one. That is why the test finds it
    // through SelectedItem.
    Put(1405, {3, 3});
    ItemObserver::FireEvent<ItemEvent::ItemSoldUndo>(*before);
    auto back = std::dynamic_pointer_cast<SpawningGridItem>(Board.SelectedItem());
    REQUIRE(back);
    CHECK(back->AvailableSpawnCount() == 3);
    Tap(back->Coordinates); // already selected, so this tap uses it
    CHECK(back->AvailableSpawnCount() == 2);
    CHECK(Amount(CurrencyType::Coins) == 0);
    ItemObserver::FireEvent<ItemEvent::ItemSoldUndo>(*before); // the coins are gone
    CHECK(Board.FindItemsWithId(1901).size() == 1);
}

TEST_CASE_FIXTURE(PlayedBoard, "splitting an item costs gems and room") {
    auto shirt = Put(1403, {3, 3});
    Open();
    ItemObserver::FireEvent<ItemEvent::ItemUnmerge>(shirt);
    CHECK(IdAt({3, 3}) == 1403);
    Set(CurrencyType::Gems, 7);
    // Splitting a 1403 costs 5 of the 7 gems and leaves two 1402, one of them selected in the old
    // cell.
    ItemObserver::FireEvent<ItemEvent::ItemUnmerge>(shirt);
    CHECK(Board.FindItemsWithId(1402).size() == 2);
    CHECK(Board.GridItemsCount() == 2);
    CHECK(Board.SelectedItem() == Board.GetItemAt({3, 3}));
    CHECK(Amount(CurrencyType::Gems) == 2);
    shirt = Put(1403, {6, 6});
    // The second half would need a free cell. Without one the item stays whole and no gems are
    // taken.
    Board.FillGridWith(Items.GetItem(1501), {});
    Set(CurrencyType::Gems, 7);
    ItemObserver::FireEvent<ItemEvent::ItemUnmerge>(shirt);
    CHECK(Board.GetItemAt({6, 6}) == shirt);
    CHECK(Amount(CurrencyType::Gems) == 7);
}

TEST_CASE_FIXTURE(PlayedBoard, "gifts come out on free cells and are never lost") {
    Put(1401, {0, 0});
    Open();
    BoardObserver::FireEvent<BoardEvent::GiftClicked>(1402, Vec2{6, -1});
    CHECK(Board.HasItem(1402));
    // With no free cell left, the gift is kept in Gifts for later.
    Board.FillGridWith(Items.GetItem(1501), {});
    BoardObserver::FireEvent<BoardEvent::GiftClicked>(1403, Vec2{6, -1});
    CHECK(Gifts.HasGift(1403));
}

TEST_CASE_FIXTURE(PlayedBoard, "tidying up uses the board as it is at that moment") {
    Put(1401, {6, 7}), Put(1401, {5, 6});
    Open();
    ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest);
    CHECK(!Input.InputActive());
    Input.LockInput(false); // the popup closes
    // Tidying is still pending. The item put down now has to be included, while the drag below
    // must not merge the two 1401, so three items remain.
    Put(1501, {4, 4});
    Drag({6, 7}, {5, 6}); // too late
    // Thirty frames of 0.05 seconds make 1.5 seconds. By then the items have their new cells, and
    // input stays locked until EndTidyUp is called.
    for (int frame = 0; frame < 30; ++frame) Loop::Frame(0.05f);
    CHECK(!Input.InputActive());
    CHECK(Board.GridItemsCount() == 3);
    CHECK(Board.GetItemAt({0, 0}));
    REQUIRE(View.EndTidyUp);
    View.EndTidyUp();
    CHECK(Input.InputActive());

    ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest);
    // EndTidyUp isn't called this time, so unbinding has to give the input back itself.
    Controller.BindView(nullptr); // the player leaves during the animation
    CHECK(Input.InputActive());
    Board.AddItemAt({3, 3}, Items.GetBoxItem(), true);
    Controller.BindView(&View);
    ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest); // does nothing, because there is a locked box
    CHECK(Input.InputActive());
}
