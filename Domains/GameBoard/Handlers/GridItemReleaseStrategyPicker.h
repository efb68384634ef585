#pragma once
#include "Domains/Data/Core/IKey.h"
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include <typeindex>

class IGridItemHandleStrategy {
public:
    virtual ~IGridItemHandleStrategy() = default;
    // The player has dropped the first item on the second, or tapped the first if the second is null. Returns false if
    // nothing happens. The item then goes back to its cell.
    virtual bool HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) = 0;
};

// What a release means for one class of items.
class IGridItemStrategy : public IGridItemHandleStrategy, public IKey<std::type_index> {};

// Calls the strategy for the class of the dragged item. If a class has two strategies, the first one counts.
class GridItemReleaseStrategyPicker : public IGridItemHandleStrategy {
public:
    void AddAll(const std::vector<IGridItemStrategy*>& strategies) {
        for (auto* strategy : strategies) Add(strategy);
    }
    bool Add(IGridItemStrategy* strategy) {
        return strategy && _strategies.try_emplace(strategy->Key(), strategy).second;
    }
    bool Remove(IGridItemStrategy* strategy) { return strategy && _strategies.erase(strategy->Key()) > 0; }
    IGridItemStrategy* Pick(std::type_index itemClass) const {
        auto found = _strategies.find(itemClass);
        return found == _strategies.end() ? nullptr : found->second;
    }
    bool HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) override {
        if (!draggedItem) return false;
        const BaseGridItem& item = *draggedItem;
        auto* strategy = Pick(typeid(item));
        return strategy && strategy->HandleRelease(draggedItem, targetItem);
    }

private:
    std::map<std::type_index, IGridItemStrategy*> _strategies;
};
