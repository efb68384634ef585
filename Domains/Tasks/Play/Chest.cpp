// A chest for developers to look at. It pays nothing.
#include "Domains/Data/Currency/CurrencyUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/EpisodeCompletePopupData.h"
#include "tools/play/Commands.h"

// Draws a kind, then a collection of that kind, then a rank and an amount. The kind comes first,
// so a kind with many collections isn't drawn more often.
static ItemConfigAmount AnyReward(Random& random) {
    using enum ItemCollectionGroupType;
    static constexpr ItemCollectionGroupType Kinds[] = {RegularItems, CaseItems, Boosters, RareItems,
                                                        Coins,        Energy,    Gems};
    Inject<IItemsDataProvider> items;
    auto kind = Kinds[random.Next(std::size(Kinds))];
    auto collections = items->GetCollectionsOfGroupTypeAndDepartment(kind, ItemDepartmentType::All);
    // The rank is drawn below with Next(highest rank - 1), which would be Next(0) for a collection
    // with a single rank.
    std::erase_if(collections, [&](auto collection) { return items->GetMaxRank(collection) < 2; });
    // When the kind has no usable collection, 100 coins take its place, so the chest has no empty
    // slot.
    if (collections.empty()) return {items->GetCoinItem(), 100, true};
    auto collection = *std::next(collections.begin(), random.Next(int(collections.size())));
    bool isCurrency = CurrencyUtils::ToCurrencyType(collection).has_value();
    // Next(n) stays below n. A collection with 5 ranks gives 1 to 4, never its highest; currencies
    // come as 100 to 999, other things as 1 to 3.
    return {items->GetItemOfRankAndCollection(1 + random.Next(items->GetMaxRank(collection) - 1), collection),
            isCurrency ? 100 + random.Next(900) : 1 + random.Next(3), isCurrency};
}

static PlayCommand chest("showepisodechest", "opens a chest with random things", [](PlayWords&) -> PlayStep {
    Random random;
    std::vector<ItemConfigAmount> rewards(size_t(1 + random.Next(4)));
    for (auto& reward : rewards) reward = AnyReward(random);
    auto name = Format("Episode %d", 10 + random.Next(190));
    Inject<IPopupManager>()->PresentAbove(PopupType::EpisodeComplete,
                                          std::make_shared<EpisodeCompletePopupData>(rewards, name, nullptr));
    return {};
});
