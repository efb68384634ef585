/*
 * Joins the item lists of the catalogue into one and works out which cases and packs give each
 * collection. ItemSources looks items up through ItemConfigs, so an id that two entries share
 * counts for the collection of the first one. The pointers lead into the configuration's own
 * vectors and break if these change.
 */
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "engine/core/Log.h"

#include <unordered_map>

const ItemConfig& ItemCollectionsConfiguration::BoxItem() {
    static const ItemConfig box = [] {
        ItemConfig item;
        item.DepartmentName = "All";
        item.ItemCollectionType = ItemCollectionType::Box;
        item.CollectionName = item.CollectionDisplayName = "BOX";
        item.ID = SpecialItemIds::BoxItemID;
        item.ItemName = "box";
        item.Rank = 1;
        item.DisplayName = "Box";
        return item;
    }();
    return box;
}

std::vector<const ItemConfig*> ItemCollectionsConfiguration::ItemConfigs() const {
    std::vector<const ItemConfig*> items;
    // The box's id is taken from the start, so a row with id -10 is logged and left out.
    std::set<int32_t> ids = {SpecialItemIds::BoxItemID};
    auto add = [&](auto& configurations) {
        for (auto& item : configurations)
            if (ids.insert(item.ID).second) items.push_back(&item);
            else
                LogError("Item id " + std::to_string(item.ID) + " (" + item.ItemName +
                         ") is used twice. The second item is left out");
    };
    // The order decides who wins: if a plain item and a case share an id, the case is dropped.
    add(ItemConfigurations);
    add(CaseItemConfigurations);
    add(BoosterItemConfigurations);
    add(GiftPackItemConfigurations);
    add(GoodyBagsItemConfigurations);
    items.push_back(&BoxItem());
    return items;
}

std::map<ItemCollectionType, std::set<int32_t>> ItemCollectionsConfiguration::ItemSources() const {
    std::unordered_map<int32_t, const ItemConfig*> byId;
    for (auto* item : ItemConfigs()) byId.emplace(item->ID, item);
    std::map<ItemCollectionType, std::set<int32_t>> sources;
    auto add = [&](auto& generators) {
        // Outputs with unknown ids are skipped. A case that gives three ranks of one collection is
        // listed there once.
        for (auto& generator : generators)
            for (auto& output : generator.CaseSpawnData)
                if (auto item = byId.find(output.ID); item != byId.end())
                    sources[item->second->ItemCollectionType].insert(generator.ID);
    };
    // Goody bags are left out because their spawn ids name store offers, not items.
    add(CaseItemConfigurations);
    add(GiftPackItemConfigurations);
    return sources;
}
