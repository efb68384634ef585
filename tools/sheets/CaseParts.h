#pragma once
#include "Domains/Data/FTUE/Configs/FtueConfiguration.h"
#include "Domains/Data/Items/Configs/ItemCollectionsConfiguration.h"
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"

// The cases that every player surely has in an episode: those that can be merged from the first board's things and from
// the rewards of earlier episodes.
class CaseParts {
public:
    CaseParts(const ItemCollectionsConfiguration& items, const FtueConfiguration& lessons,
              const TasksConfiguration& episodes);
    // What these cases give as soon as the orders before this one are served. Without an order: what they give later,
    // when nothing holds them to one collection any more.
    std::set<ItemCollectionType> Give(int32_t episode, std::optional<int32_t> order = {}) const;

private:
    int64_t ValueBy(ItemCollectionType collection, int32_t episode) const;
    std::set<ItemCollectionType> GivenBy(const CaseItemConfig& box) const;
    std::optional<ItemCollectionType> OnlyCollectionOf(int32_t caseId, int32_t episode, int32_t order) const;

    struct Part {
        ItemCollectionType Collection;
        int32_t Episode; // the episode that gives this part; 0: it's on the first board
        int64_t Value;   // each rank is worth two of the rank below
    };
    std::vector<Part> _parts;
    std::map<int32_t, const ItemConfig*> _things; // by their ids
    const ItemCollectionsConfiguration& _items;
    const FtueConfiguration& _lessons;
};
