#include "Domains/Items/GridItemFactory.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Items/Grid/Packs.h"

template <class Item> static GridItemPtr MakeSpawning(Int2 position, const ItemConfig& config) {
    auto item = std::make_shared<Item>(position, config);
    item->Initialize();
    return item;
}

GridItemPtr GridItemFactory::CreateGridItem(Int2 position, const ItemConfig& config) {
    auto& kind = typeid(config);
    if (kind == typeid(ItemConfig)) {
        if (config.ItemDepartmentType == ItemDepartmentType::Currency)
            return std::make_shared<CurrencyGridItem>(position, config);
        if (config.IsBoxItem()) return std::make_shared<BoxGridItem>(position, config);
        return std::make_shared<GridItem>(position, config);
    }
    if (kind == typeid(CaseItemConfig)) return MakeSpawning<CaseGridItem>(position, config);
    if (kind == typeid(BoosterItemConfig)) return std::make_shared<BoosterGridItem>(position, config);
    if (kind == typeid(GiftPackItemConfig)) return MakeSpawning<GiftPackGridItem>(position, config);
    return MakeSpawning<GoodyBagGridItem>(position, config);
}
