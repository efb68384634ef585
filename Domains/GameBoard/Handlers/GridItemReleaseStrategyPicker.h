#pragma once
#include "Domains/Data/Core/IKey.h"
#include "Domains/Data/Items/Grid/BaseGridItem.h"
#include <typeindex>

class IGridItemHandleStrategy {
public:
    virtual ~IGridItemHandleStrategy() = default;
    // The player let go of the first item over the second; without one it was a tap. False: the release means nothing,
    // and the item goes back to its cell.
    virtual bool HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) = 0;
};

// What a release means for one class of items.
class IGridItemStrategy : public IGridItemHandleStrategy, public IKey<std::type_index> {};

// Hands a release to the strategy of the dragged item's class. Of two for one class the first counts.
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
