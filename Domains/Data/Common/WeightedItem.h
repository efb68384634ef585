#pragma once
#include "Domains/Data/Core/RandomUtils.h"

template <class T> struct WeightedItem {
    T Item{};
    float Weight = 0; // twice the weight, twice the chance; 0 is never drawn
    FIELDS(Item, Weight)
};

// Draws one item, or null from an empty list.
template <class T> const WeightedItem<T>* GetRandomWeightedResult(const std::vector<WeightedItem<T>>& items) {
    float total = 0;
    for (auto& item : items) total += item.Weight;
    float drawn = RandomUtils::NextFloat(total);
    const WeightedItem<T>* last = items.empty() ? nullptr : &items.front();
    for (auto& item : items) {
        if (item.Weight <= 0) continue;
        if (drawn < item.Weight) return &item;
        drawn -= item.Weight;
        last = &item;
    }
    return last;
}

template <class T> T GetRandomWeightedItem(const std::vector<WeightedItem<T>>& items) {
    auto result = GetRandomWeightedResult(items);
    return result ? result->Item : T{};
}

// Each draw is independent, so an item may appear more than once.
template <class T>
std::vector<T> GetMultipleRandomWeightedItems(const std::vector<WeightedItem<T>>& items, int32_t count) {
    std::vector<T> drawn;
    for (int32_t i = 0; i < count && !items.empty(); ++i) drawn.push_back(GetRandomWeightedItem(items));
    return drawn;
}
