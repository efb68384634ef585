#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Items/Tests/Studio.h"

namespace {
// Records the board's events.
struct Listening : BoardRules {
    Owner Me;
    std::vector<std::string> Told;
    Listening() {
        auto at = [](Int2 cell) { return " " + std::to_string(cell.X) + "," + std::to_string(cell.Y); };
        auto name = [](auto& item) { return " " + (item ? std::to_string(item->Id()) : "none"); };
        Me.Listen(Board.ItemAdded, [=, this](auto& item, Int2 c) { Told.push_back("added" + name(item) + at(c)); });
        Me.Listen(Board.ItemSpawned, [=, this](auto& item, Int2 to, Int2 from) {
            Told.push_back("spawned" + name(item) + at(to) + at(from));
        });
        Me.Listen(Board.ItemRemoved, [=, this](Int2 c) { Told.push_back("removed" + at(c)); });
        Me.Listen(Board.ItemsMerged,
                  [=, this](Int2 a, Int2 b, auto& item) { Told.push_back("merged" + at(a) + at(b) + name(item)); });
        Me.Listen(Board.ItemMoved, [=, this](auto& item, Int2 c) { Told.push_back("moved" + name(item) + at(c)); });
        Me.Listen(Board.ItemSelected, [=, this](auto& item, bool) { Told.push_back("selected" + name(item)); });
        Me.Listen(Board.ItemReleased, [=, this](auto& item) { Told.push_back("released" + name(item)); });
        Me.Listen(Board.ItemsSwapped, [=, this](auto& a, Int2 from, auto& b, Int2 to) {
            Told.push_back("swapped" + name(a) + at(from) + name(b) + at(to));
        });
        Me.Listen(Board.FullGrid, [this](const std::string& source) { Told.push_back("full " + source); });
    }
    std::vector<std::string> Heard() { return std::exchange(Told, {}); }
    using Lines = std::vector<std::string>;
};
} // namespace

TEST_CASE_FIXTURE(Listening, "items only appear on free cells, and a full board reports that it is full") {
    auto* shirt = Items.GetItem(1401);
    CHECK(Board.GridFreeCellsCount() == 56);
    CHECK(Board.AddItemAt({2, 3}, shirt, false));
    CHECK(!Board.AddItemAt({2, 3}, shirt, false));
    CHECK(!Board.AddItemAt({7, 0}, shirt, false));
    CHECK(!Board.AddItemAt({0, 8}, shirt, false));
    CHECK(!Board.AddItemAt({0, 0}, nullptr, false));
    CHECK(Board.SpawnItemAt({2, 4}, {2, 3}, shirt, false, false));
    CHECK(Heard() == Lines{"added 1401 2,3", "spawned 1401 2,4 2,3"});
    Board.FillGridWith(Items.GetBoxItem(), {{0, 0}});
    CHECK(Board.GridFreeCellsCount() == 1);
    CHECK(!Board.VerifyRoomToSpawn(2, "bag"));
    CHECK(Board.AddItemAt({0, 0}, shirt, true));
    CHECK(!Board.SpawnItemAt({0, 0}, {2, 3}, shirt, false, false));
    CHECK(Heard() == Lines{"full bag", "full board"});
    CHECK(Board.GetUnlockedCoordinates() == std::vector<Int2>{{2, 3}, {2, 4}, {0, 0}});
}

TEST_CASE_FIXTURE(Listening, "merging") {
    Put(1402, {0, 0});
    Put(1402, {3, 3});
    Put(1408, {1, 0});
    Put(1408, {2, 0});
    Put(2001, {4, 0});
    Put(2001, {5, 0});
    auto lesson = Board.BlockMergesAndDrag();
    CHECK(!Board.TryMergeItemsAt({0, 0}, {3, 3}));
    CHECK(!Board.AreAnyMergesAvailable());
    lesson.reset();
    CHECK(!Board.TryMergeItemsAt({1, 0}, {2, 0})); // the highest rank
    CHECK(!Board.TryMergeItemsAt({4, 0}, {5, 0})); // goody bags never merge
    CHECK(!Board.TryMergeItemsAt({0, 0}, {0, 0}));
    CHECK(!Board.TryMergeItemsAt({0, 0}, {6, 6}));
    CHECK(Board.AreAnyMergesAvailable());
    CHECK(Board.GetItemsMergeableWith(Board.GetItemAt({0, 0})) == std::vector{Board.GetItemAt({3, 3})});

    Board.SelectItem(Int2{0, 0}, false);
    Heard();
    auto result = Board.TryMergeItemsAt({0, 0}, {3, 3});
    REQUIRE(result);
    CHECK(result->Id() == 1403);
    CHECK(Board.GetItemAt({3, 3}) == result);
    CHECK(Board.IsFreeSpace({0, 0}));
    CHECK(Board.LastAddedItem() == result);
    CHECK(Board.SelectedItem() == result);
    CHECK(Board.GridItemsCount() + Board.GridFreeCellsCount() == 56);
    CHECK(Heard() == Lines{"merged 0,0 3,3 1403"});

    auto higher = Board.TryUpMergeItem(result);
    CHECK(higher->Id() == 1404);
    CHECK(Heard() == Lines{"removed 3,3", "added 1404 3,3", "merged 3,3 3,3 1404"});
    CHECK(!Board.TryUpMergeItem(Board.GetItemAt({1, 0})));
    CHECK(Board.GetItemAt({1, 0}));
}

TEST_CASE_FIXTURE(Listening, "moving and swapping never lose an item") {
    auto a = Put(1401, {0, 0}), b = Put(1501, {1, 0});
    Board.SwapItems({0, 0}, {1, 0}); // b moves up to the nearest free cell
    CHECK(Heard() == Lines{"swapped 1401 0,0 1501 1,0"});
    CHECK(Board.GetItemAt({1, 0}) == a);
    CHECK(Board.GetItemAt({1, 1}) == b);
    CHECK(!Board.MoveItemTo(a, {1, 1}));
    CHECK(!Board.MoveItemTo(a, {-1, 1}));
    CHECK(Board.MoveItemTo(a, {6, 7}));
    CHECK(Heard() == Lines{"released 1401", "moved 1401 6,7"});
    CHECK(Board.GetItemAt({6, 7}) == a);
    CHECK(Board.IsFreeSpace({1, 0}));
    CHECK(Board.RemoveItemFrom({6, 7}));
    CHECK(!Board.RemoveItemFrom({6, 7}));
    CHECK(!Board.MoveItemTo(a, {0, 0})); // a is no longer on the board
    CHECK(Board.GetItems() == std::vector{b});
}

TEST_CASE_FIXTURE(Listening, "only the selected item remembers that it was tapped") {
    auto a = Put(1401, {0, 0}), b = Put(1501, {1, 0});
    auto tap = [&](Int2 cell) {
        Board.SelectItem(cell, false);
        Board.ReleaseItem(Board.GetItemAt(cell));
    };
    tap({0, 0});
    CHECK(a->PreviouslyClicked());
    tap({1, 0});
    CHECK(!a->PreviouslyClicked());
    CHECK(b->PreviouslyClicked());
    Board.MoveItemTo(b, {3, 0}); // it stays selected
    CHECK(Board.SelectedItem() == b);
    CHECK(b->PreviouslyClicked());
    Board.MoveItemTo(a, {4, 0}); // as a lesson does
    CHECK(!a->PreviouslyClicked());
    Board.SelectGridItem(a, true); // as the magnifier does
    CHECK(a->PreviouslyClicked());
    Board.SelectGridItem(b, true);
    Heard();
    Board.RemoveItemFrom({3, 0}, true);
    CHECK(!Board.SelectedItem());
    CHECK(Heard().empty());
    Board.SelectItem(Int2{5, 5}, true);
    CHECK(Heard() == Lines{"selected none"});
    auto box = Put(SpecialItemIds::BoxItemID, {6, 6});
    tap({6, 6});
    CHECK(!box->PreviouslyClicked());
}

TEST_CASE_FIXTURE(BoardRules, "cells around a cell, and the nearest free one") {
    CHECK(Board.GetNeighborCoordinates({0, 0}, 0) == std::vector<Int2>{{-1, 0}, {1, 0}, {0, 1}, {0, -1}});
    CHECK(Board.GetNeighborCoordinates({3, 3}, 1).size() == 21);
    Board.FillGridWith(Items.GetItem(1401), {{2, 3}, {4, 3}});
    CHECK(Board.GetNearestEmptyCell({3, 3}) == Int2{2, 3});
    CHECK(Board.GetNearestEmptyCell({4, 3}) == Int2{4, 3});
    Board.RemoveItemFrom({3, 4}, true);
    CHECK(Board.GetNearestEmptyCell({3, 3}) == Int2{3, 4});
    CHECK(Board.GetEmptyNeighbors({3, 3}) == std::vector<Int2>{{2, 3}, {4, 3}, {3, 4}});
    Board.FillGridWith(Items.GetItem(1501), {});
    CHECK(!Board.GetNearestEmptyCell({3, 3}));
    auto isPants = [](auto& item) { return item.Id() == 1501; };
    CHECK(Board.GetNearestItem<BaseGridItem>({3, 5}, isPants, 2)->Coordinates == Int2{3, 4});
}

TEST_CASE_FIXTURE(BoardRules, "the order of the board: a new item takes the place that was vacated last") {
    for (int32_t i = 0; i < 4; ++i) Put(1401 + i, {i, 0});
    Board.RemoveItemFrom({1, 0}, true);
    Board.RemoveItemFrom({0, 0}, true);
    Put(1501, {5, 5});
    Put(1502, {4, 4});
    Put(1503, {6, 6});
    CHECK(Ids(Board.GetItems()) == std::vector{1501, 1502, 1403, 1404, 1503});
}

TEST_CASE_FIXTURE(BoardRules, "a thing comes back from the wardrobe unchanged, with a single event") {
    auto closet = std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {0, 0}));
    closet->HandleFirstSpawn();
    closet->PopRandomItemToSpawn();
    Wardrobe.AddStorageItem({.ID = 1401});
    Wardrobe.AddStorageItem(closet->GetStorageSaveData());
    Wardrobe.AddStorageItem({.ID = 1401}); // equal to the first
    auto stored = Wardrobe.StorageItems();
    Owner me;
    me.Listen(Board.ItemSpawned, [&](const GridItemPtr& item, Int2, Int2) {
        CHECK(Wardrobe.ItemsInStorage() == 2);
        CHECK(std::dynamic_pointer_cast<CaseGridItem>(item)->AvailableSpawnCount() == 29);
    });
    CHECK(!Board.SpawnStoredItemAt({0, 0}, {0, 0}, stored[1])); // taken
    CHECK(Wardrobe.ItemsInStorage() == 3);
    CHECK(Board.SpawnStoredItemAt({1, 0}, {0, 0}, Wardrobe.StorageItems()[1]));
    CHECK(!Board.SpawnStoredItemAt({2, 0}, {0, 0}, stored[1]));
    CHECK(Wardrobe.RemoveStorageItem(stored[2]));
    CHECK(Wardrobe.StorageItems().front().StorageKey == stored[0].StorageKey);
}

TEST_CASE_FIXTURE(BoardRules, "items that a task needs are marked by what is there") {
    Owner me;
    std::vector<ItemTaskReadyStatus> told;
    Observer<ItemEvent>::AddListener<ItemEvent::ItemNeededGroup>(
        &me, [&](const ItemNeededEventData& data) { told.push_back(data.TaskReadyStatus); });
    using enum ItemTaskReadyStatus;
    auto shirt = Put(1401, {0, 0}), pants = Put(1501, {1, 0});
    Board.MarkNeededItemsGroup({1401, 1401});
    CHECK(shirt->TaskReadyStatus() == PartiallyReady);
    CHECK(pants->TaskReadyStatus() == NotReady);
    Wardrobe.AddStorageItem({.ID = 1401});
    Board.MarkNeededItemsGroup({1401, 1401});
    CHECK(shirt->TaskReadyStatus() == Ready);
    Board.MarkNeededItemsGroup({1701}); // there is none
    Board.MarkNeededItemsGroup({});
    CHECK(Board.CurrentNeededItems()->TaskReadyStatus == Ready);
    Board.MarkNeededItemsGroup({SpecialItemIds::NotNeededItemId});
    CHECK(shirt->TaskReadyStatus() == NotReady);
    CHECK(told == std::vector{PartiallyReady, Ready, NotReady});

    auto second = Put(1401, {2, 0}), third = Put(1401, {3, 0});
    Board.MarkNeededItemsGroup({1401}); // two clients want one each
    Board.MarkNeededItemsGroup({1401, 1501});
    CHECK(shirt->TaskReadyStatus() == Ready);
    CHECK(second->TaskReadyStatus() == Ready);
    CHECK(third->TaskReadyStatus() == NotReady);
}

TEST_CASE_FIXTURE(BoardRules, "a saved board is loaded, and items that don't fit stay in the save") {
    Save.ItemData = {{.ID = 1401, .X = 2, .Y = 2}, {.ID = 9999, .X = 0, .Y = 0}, {.ID = 1501, .X = 2, .Y = 2}};
    Model.UpdateSavedData(); // a save before the board is set up
    CHECK(Save.ItemData.size() == 3);
    {
        LogCatcher log;
        for (auto& item : std::vector(Save.ItemData)) Board.LoadItem(item);
        CHECK(log.Lines().size() == 1);
    }
    CHECK(Board.GetItemAt({2, 2})->Id() == 1401);
    CHECK(Board.GetItemAt({2, 3})->Id() == 1501); // its own cell was taken
    Model.UpdateSavedData();
    CHECK(Save.ItemData ==
          std::vector<GridItemSaveData>{{.ID = 1401, .X = 2, .Y = 2}, {.ID = 1501, .X = 2, .Y = 3}, {.ID = 9999}});
    Board.RemoveItemFrom({2, 2}, true);
    Board.RemoveItemFrom({2, 3}, true);
    Model.UpdateSavedData(); // removed items don't come back
    CHECK(Save.ItemData == std::vector<GridItemSaveData>{{.ID = 9999}});
}
