#include "Domains/Tutorial/Views/NextStep.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/Data/Tasks/TasksSaveData.h"

NextStep::Items NextStep::Merge(int32_t itemId) {
    Inject<IGridDataProvider> board;
    auto items = board->FindItemsWithId(itemId);
    std::ranges::sort(items, {}, [](auto& item) { return std::pair(item->Coordinates.X, item->Coordinates.Y); });
    if (items.size() < 2 || !board->AreMergeableItems(items[0], items[1])) return {};
    return {items[0], items[1]};
}

bool NextStep::CanBeTapped(const GridItemPtr& item) {
    Inject<IGridDataProvider> board;
    auto giver = std::dynamic_pointer_cast<SpawningGridItem>(item);
    return giver && board->GetItemAt(giver->Coordinates) == giver && giver->AvailableSpawnCount() > 0 &&
           !board->IsGridFull() && Inject<ICurrencyDataProvider>()->CanUseCurrency(CurrencyType::Energy, 1);
}

static ItemConfigs MissingFor(const TaskRequirement& task) {
    ItemConfigs missing;
    for (int32_t id : task.NeededItemIds)
        if (!Inject<IGridDataProvider>()->HasItem(id, int32_t(std::ranges::count(task.NeededItemIds, id))))
            missing.push_back(Inject<IItemsDataProvider>()->GetItem(id));
    return missing;
}

std::shared_ptr<CaseGridItem> NextStep::CaseFor(const TaskRequirement& task) {
    for (auto* wanted : MissingFor(task))
        for (int32_t id : Inject<IItemsDataProvider>()->GetSourcesForCollectionsOfType(wanted->ItemCollectionType))
            if (auto giver = Inject<IGridDataProvider>()->FindItemWithId<CaseGridItem>(id)) return giver;
    return nullptr;
}

// Whether something that a client wants can be merged from this part.
static bool CanBecomeWanted(const ItemConfig& part) {
    return std::ranges::any_of(Inject<INeededItems>()->GetCurrentEpisodeNeededItems(), [&](int32_t id) {
        auto* wanted = Inject<IItemsDataProvider>()->GetItem(id);
        return wanted && wanted->ItemCollectionType == part.ItemCollectionType && wanted->Rank > part.Rank;
    });
}

GridItemPtr NextStep::Sale() {
    Inject<IGridDataProvider> board;
    Inject<IItemsDataProvider> catalogue;
    if (!board->IsGridFull() || board->AreAnyMergesAvailable()) return nullptr;
    auto items = board->GetGridItems<BaseGridItem>([&](auto& item) {
        return item.ConfigData().ItemType == ItemCollectionGroupType::RegularItems &&
               item.ConfigData().ItemDepartmentType != ItemDepartmentType::Currency &&
               item.TaskReadyStatus() == ItemTaskReadyStatus::NotReady && catalogue->GetValueForItem(item.Id()) > 0;
    });
    auto cheapest = std::ranges::min_element(items, {}, [&](auto& item) {
        auto& config = item->ConfigData();
        return std::tuple(CanBecomeWanted(config), catalogue->GetValueForItem(config.ID), config.Rank);
    });
    return cheapest == items.end() ? nullptr : *cheapest;
}

// Any merge makes room, but the client's things must stay as they are.
static NextStep::Items MakeRoom(const TaskRequirement& task) {
    for (auto& item : Inject<IGridDataProvider>()->GetItems())
        if (std::ranges::find(task.NeededItemIds, item->Id()) == task.NeededItemIds.end())
            if (auto pair = NextStep::Merge(item->Id()); !pair.empty()) return pair;
    auto sale = NextStep::Sale();
    return sale ? NextStep::Items{sale} : NextStep::Items{};
}

NextStep::Items NextStep::For(const TaskRequirement& task) {
    Inject<IItemsDataProvider> catalogue;
    for (auto* wanted : MissingFor(task))
        for (int32_t rank = wanted->Rank - 1; rank > 0; --rank)
            if (auto* part = catalogue->GetItemOfRankAndCollection(rank, wanted->ItemCollectionType))
                if (auto pair = Merge(part->ID); !pair.empty()) return pair;
    if (Inject<IGridDataProvider>()->IsGridFull()) return MakeRoom(task);
    auto giver = CaseFor(task);
    return CanBeTapped(giver) ? Items{giver} : Items{};
}
