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
    bool Give(ItemCollectionType collection, int32_t episode) const;

private:
    int64_t ValueBy(ItemCollectionType collection, int32_t episode) const;

    struct Part {
        ItemCollectionType Collection;
        int32_t Episode; // the episode that gives this part; 0: it's on the first board
        int64_t Value;   // each rank is worth two of the rank below
    };
    std::vector<Part> _parts;
    const ItemCollectionsConfiguration& _items;
};
