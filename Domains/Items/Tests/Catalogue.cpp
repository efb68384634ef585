/*
 * Checks how the catalogue joins its separate lists into one, how it works out which items give
 * which collections, and how an entry passes through JSON. Entry builds the small configurations
 * that the tests start from.
 */
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "engine/core/Log.h"

template <class T> static T Entry(int32_t id, ItemCollectionType collection, std::vector<CaseSpawnData> outputs = {}) {
    T item;
    item.ID = id;
    item.ItemCollectionType = collection;
    // A type without CaseSpawnData ignores the outputs, so one helper can build plain items too.
    if constexpr (requires { item.CaseSpawnData; }) item.CaseSpawnData = std::move(outputs);
    return item;
}

TEST_CASE("the catalogue knows all its items and where they come from") {
    ItemCollectionsConfiguration catalogue;
    catalogue.CaseItemConfigurations = {
        Entry<CaseItemConfig>(1, ItemCollectionType::Closets, {{5}, {6}, {77}}),
        Entry<CaseItemConfig>(5, ItemCollectionType::Closets, {{6}}),
    };
    catalogue.GiftPackItemConfigurations = {Entry<GiftPackItemConfig>(2, ItemCollectionType::GiftBoxes, {{1}, {5}})};
    catalogue.GoodyBagsItemConfigurations = {Entry<GoodyBagItemConfig>(3, ItemCollectionType::GoodyBags, {{6}})};
    catalogue.ItemConfigurations = {Entry<ItemConfig>(5, ItemCollectionType::Shirts),
                                    Entry<ItemConfig>(6, ItemCollectionType::Shirts)};
    LogCatcher log;
    std::vector<int32_t> ids;
    for (auto* item : catalogue.ItemConfigs()) ids.push_back(item->ID);
    // ID 5 is configured as a case and as a plain item. It is listed once, among the plain items,
    // which come first.
    CHECK(ids == std::vector<int32_t>{5, 6, 1, 2, 3, SpecialItemIds::BoxItemID});
    CHECK(log.Lines().size() == 1);
    // Case 5 is a source of shirts through its output 6, and pack 2 a source of closets through
    // case 1. Bag 3 is missing because its 6 is the ID of an offer; 77 has no entry and so no
    // collection.
    CHECK(catalogue.ItemSources() == std::map<ItemCollectionType, std::set<int32_t>>{
                                         {ItemCollectionType::Shirts, {1, 2, 5}}, {ItemCollectionType::Closets, {2}}});
    CHECK(catalogue.GoodyBagsItemConfigurations[0].OfferId() == 6);
    CHECK(GoodyBagItemConfig().OfferId() == -1);
}

TEST_CASE("an entry of the catalogue survives JSON") {
    auto first = Entry<CaseItemConfig>(85, ItemCollectionType::Closets, {{87, 60}, {95, 40}});
    first.FullChargeSeconds = 90;
    CaseItemConfig second;
    CHECK(FromJson(ToJson(first), second));
    CHECK(first == second);
    second.ID = 86;
    CHECK(first != second);
}
