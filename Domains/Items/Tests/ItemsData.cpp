/*
 * Checks the rules that hold for items apart from the board: merging, selling, splitting, lookup
 * by group, random draws, discoveries and storage. Most tests ask the Items of the BoardRules
 * fixture, whose small catalogue numbers its items by collection and rank, so 1403 is the shirt of
 * rank 3. Two replace or reload the configuration to check its limits and that a later load
 * changes nothing.
 */
#include "Domains/Configuration/LocalValues.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Items/ItemsService.h"
#include "Domains/Items/Tests/Studio.h"
#include "engine/core/ContentFolders.h"
#include "platform/remote/LocalRemoteConfiguration.h"

using Type = ItemCollectionType;

TEST_CASE_FIXTURE(BoardRules, "two equal items merge, and lists of them until no two are left") {
    auto item = [&](int32_t id) { return Items.GetItem(id); };
    CHECK(Items.TryMerge(item(1403), item(1403)) == item(1404));
    CHECK(!Items.TryMerge(item(1408), item(1408))); // the highest
    CHECK(!Items.TryMerge(item(1403), item(1402)));
    CHECK(!Items.TryMerge(item(1403), item(1503)));
    CHECK(!Items.TryMerge(item(1403), nullptr));
    struct Row {
        std::vector<int32_t> From, To;
    };
    // Merging goes on with its own results: four of 1401 become two of 1402 and then one 1403. A
    // merged item takes the place of the first of its pair, so 1402 comes before 1501, and two of
    // the highest rank stay as they are.
    const Row rows[] = {{{1401, 1401, 1401, 1401}, {1403}}, {{1401, 1401, 1401}, {1402, 1401}},
                        {{1401, 1501, 1401}, {1402, 1501}}, {{1401, 1401, 1402}, {1403}},
                        {{1408, 1408}, {1408, 1408}},       {{}, {}}};
    for (auto& row : rows) {
        ItemConfigs from, to;
        for (auto id : row.From) from.push_back(item(id));
        for (auto id : row.To) to.push_back(item(id));
        CHECK(Items.AutoMergeItems(from) == to);
    }
}

TEST_CASE_FIXTURE(BoardRules, "what an item sells for and whether it can be split") {
    CHECK(Items.GetValueForItem(1402) == 20);
    CHECK(Items.GetValueForItem(1302) == 0); // merges into a case
    CHECK(Items.GetValueForItem(1304) == 0);
    CHECK(Items.GetValueForItem(1901) == 10); // a gift pack
    CHECK(Items.GetValueForItem(77) == 0);
    CHECK(Items.CanUnmerge(Items.GetItem(1401)) == ItemUnmergeStatus::WrongFormat);
    CHECK(Items.CanUnmerge(Items.GetItem(1402)) == ItemUnmergeStatus::WrongFormat); // no price
    CHECK(Items.CanUnmerge(Items.GetItem(303)) == ItemUnmergeStatus::WrongFormat);  // coins
    // The check for the right kind of item passes here, so just the gems are missing; 5 are
    // enough.
    CHECK(Items.CanUnmerge(Items.GetItem(1403)) == ItemUnmergeStatus::NoEnoughGems);
    Gems = 5;
    CHECK(Items.CanUnmerge(Items.GetItem(1403)) == ItemUnmergeStatus::Success);
}

TEST_CASE_FIXTURE(BoardRules, "groups and departments answer without the locked box") {
    using enum ItemCollectionGroupType;
    using enum ItemDepartmentType;
    CHECK(Items.GetItemsOfDepartment(All).empty());
    CHECK(Items.GetCollectionsOfGroupTypeAndDepartment(RegularItems, Outfit) ==
          std::set{Type::Closets, Type::Shirts, Type::Pants});
    CHECK(Items.GetCollectionsOfGroupTypeAndDepartment(InvalidGroup, All) == std::set{Type::Closets});
    CHECK(Items.GetCollectionsOfGroupTypeAndDepartment(Chests, All).empty());
    // One fitting group in the list is enough.
    CHECK(Items.IsOfCollectionGroupType(Type::Closets, {Gems, CaseItems}));
    CHECK(Items.GetDepartmentForCollection(Type::Rings) == All);
    // The goody bag 2001 is not among the sources of shirts, but case 1304 and pack 1901 are.
    CHECK(Items.GetSourcesForCollectionsOfType(Type::Shirts) == std::set{1304, 1901});
}

TEST_CASE_FIXTURE(BoardRules, "random items keep to group and rank, and unknown boosters stay away") {
    using enum ItemCollectionGroupType;
    auto draw = [&](auto group, int32_t rank, auto department) {
        return Items.GetRandomItemOfGroupDepartmentAndRank(group, rank, department).ItemConfigData;
    };
    std::set<int32_t> seen;
    // 200 draws make it practically certain that each possible item turns up. Case 1304 has the
    // same rank and department but must not be drawn.
    for (int i = 0; i < 200; ++i) seen.insert(draw(RegularItems, 4, ItemDepartmentType::Outfit)->ID);
    CHECK(seen == std::set{1404, 1504});
    // Even while time skips are held back, the draw has to return some item, since its result is
    // used at once. Completing the flag below lets them in.
    CHECK(draw(Boosters, 1, ItemDepartmentType::All)->ItemCollectionType != Type::TimeSkipBoosters);
    Flags.CompleteByKey(PlayerCommonKeys::FirstCollectedTimerKey);
    CHECK(draw(Boosters, 1, ItemDepartmentType::All)->ItemCollectionType == Type::TimeSkipBoosters);
    CHECK_THROWS_WITH(draw(RegularItems, 20, ItemDepartmentType::All), "No items found for the given type and rank");
}

TEST_CASE_FIXTURE(BoardRules, "discoveries and the wardrobe are kept in the save; no stored item is ever lost") {
    Items.AddToDiscovered(Items.GetItem(1403));
    // Added twice on purpose: the ranks are a set, so the save keeps one 3.
    Items.AddToDiscovered(Items.GetItem(1403));
    Items.UpdateCollectionAsCollected(Type::Pants);
    CHECK(Save.DiscoveredItems[Type::Shirts].Ranks == std::set{3});
    CHECK(Save.DiscoveredItems[Type::Pants].Collected);
    CHECK(Items.CheckIfDiscovered(Items.GetItem(1403)));
    CHECK(!Items.CheckIfDiscovered(Items.GetItem(1402)));
    CHECK(Items.GetDiscoveredDepartments() == std::set{ItemDepartmentType::Outfit});

    CHECK(Wardrobe.MaxStorageCapacity() == 5); // new players have five places
    BoardSaveData crowded;
    for (int32_t id = 1401; id <= 1407; ++id) crowded.StorageItems.push_back({.ID = id});
    // Seven items with no slots at all: loading must keep them, and the free space becomes 0 - 7 =
    // -7. Code that reads AvailableStorage has to expect values below zero.
    Slots = 0;
    LogCatcher quiet;
    Wardrobe.LoadSavedData(crowded);
    CHECK(Wardrobe.ItemsInStorage() == 7);
    CHECK(Wardrobe.AvailableStorage() == -7);
    // A copy, because the element in the list is gone after the first removal, while the second
    // call still needs the item.
    auto second = Wardrobe.StorageItems()[1];
    CHECK(Wardrobe.RemoveStorageItem(second));
    CHECK(!Wardrobe.RemoveStorageItem(second));
    CHECK(Wardrobe.LogAndDeleteAllStoredItems() == std::vector{1401, 1403, 1404, 1405, 1406, 1407});
    // The wardrobe works on the loaded save itself, so deleting there also empties the list in
    // crowded.
    CHECK(crowded.StorageItems.empty());
}

TEST_CASE_FIXTURE(BoardRules, "the configuration is loaded once, with the looks from the game's own values") {
    Services later;
    auto& service = later.Add<ItemsService, IItemVisualConfigProvider>();
    auto& values = later.Add<LocalRemoteConfiguration, IRemoteConfiguration>(ReadLocalValues);
    // The folder is shared by the whole program. It points to the game's own content just while
    // the services start, and the former one is put back so that other tests keep theirs.
    auto before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    later.Start();
    ContentFolders::Set(before);
    service.Load(SmallCatalogue(), &values);
    // A second load, even of an empty catalogue, must change nothing; the checks below still find
    // the items of the first.
    service.Load({});
    CHECK(Items.GetItem(1401));
    CHECK(Items.GetSourcesForCollectionsOfType(Type::Sneakers) == std::set{1901, 2001});
    CHECK(service.ItemMergeConfig().MergeDuration.Ease == Ease::OutSine);
    CHECK(!service.StorageHighlightConfig().IsEmpty());
    CHECK(service.ItemColorsConfig().GetItemTaskColorFor(ItemTaskReadyStatus::Ready) == Color::Hex(0xCFF3E2));
    // A colour without opacity means that a task that isn't ready gets no tint.
    CHECK(service.ItemColorsConfig().GetItemTaskColorFor(ItemTaskReadyStatus::NotReady).A == 0);
}

TEST_CASE_FIXTURE(BoardRules, "a case for millions of items gives only as many as it can hold") {
    SmallCatalogue catalogue;
    catalogue.CaseItemConfigurations.front().ItemOutput = 2'000'000'000;
    LogCatcher log;
    Items.Init(std::move(catalogue));
    // The two billion are cut to 1000 when the case is filled, with one line in the log. Without
    // the limit, making the case could use up the memory.
    CHECK(std::dynamic_pointer_cast<CaseGridItem>(Put(1304, {0, 0}))->AvailableSpawnCount() == 1000);
    CHECK(log.Lines().size() == 1);
}
