#include "Domains/Store/GoodyBags.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static int32_t Percent(float share) { return int32_t(share * 100.f); }

const ItemConfig* GoodyBags::ItemOf(const GoodyBagSetting& option) const {
    ItemConfigs fitting;
    auto department = option.ItemDepartmentType;
    for (auto collection : _items->GetCollectionsOfGroupTypeAndDepartment(option.ItemType, department))
        if (auto* item = _items->GetItemOfRankAndCollection(option.ItemRank, collection)) fitting.push_back(item);
    return fitting.empty() ? nullptr : EnumerableExtensions::RandomItem(fitting);
}

// Each thing is a new draw, so the same thing may appear twice.
ItemConfigs GoodyBags::GetGoodyBagOfferItemsForItem(int32_t goodyBagId) const {
    auto* bag = dynamic_cast<const GoodyBagItemConfig*>(_items->GetItem(goodyBagId));
    if (!bag) return {};
    std::vector<WeightedItem<const GoodyBagSetting*>> options;
    for (auto* option : _store->Config().GoodyBagsConfiguration.OptionsOf(bag->OfferId()))
        options.push_back({option, option->OptionProbability});
    ItemConfigs items;
    for (auto* option : GetMultipleRandomWeightedItems(options, bag->ItemOutput))
        if (auto* item = ItemOf(*option)) items.push_back(item);
    return items;
}

std::vector<ItemIdAmount> GoodyBags::JokerGoodyBagItemIDCounts() const {
    std::vector<ItemIdAmount> counts;
    for (auto& row : _store->Config().GoodyBagsConfiguration.JokerGoodyBagInfoSettings)
        counts.push_back({row.ItemId, Percent(row.TotalProbability)});
    return counts;
}

std::vector<ItemIdAmount> GoodyBags::GetItemCountsFromGoodyBags(int32_t offerId) const {
    std::vector<ItemIdAmount> counts;
    for (auto* option : _store->Config().GoodyBagsConfiguration.OptionsOf(offerId))
        if (auto* item = ItemOf(*option)) counts.push_back({item->ID, Percent(option->TotalProbability)});
    return counts;
}
