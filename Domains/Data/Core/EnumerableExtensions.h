#pragma once
#include "Domains/Data/Core/RandomUtils.h"
#include <stdexcept>

// Returns the first entry with this key, or nullptr.
template <class List, class Member, class Key> auto* FindBy(List& entries, Member member, const Key& key) {
    auto found = std::ranges::find(entries, key, member);
    return found == entries.end() ? nullptr : &*found;
}

// The same of a map.
template <class Map, class Key> auto* ValueOf(Map& map, const Key& key) {
    auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

class EnumerableExtensions {
public:
    template <class List> static const auto& RandomItem(const List& source) {
        if (source.empty()) throw std::out_of_range("The source sequence is empty.");
        return *std::next(source.begin(), RandomUtils::Next(int(source.size())));
    }
    template <class T> static void ShuffleInPlace(std::vector<T>& list) {
        for (size_t left = list.size(); left > 1; --left)
            std::swap(list[left - 1], list[size_t(RandomUtils::Next(int(left)))]);
    }
    template <class T> static std::vector<T> Shuffle(std::vector<T> list) {
        ShuffleInPlace(list);
        return list;
    }
    // The largest key comes first. Elements with equal keys keep their order.
    template <class T, class Key> static std::vector<T> SortedDown(const std::vector<T>& list, Key key) {
        std::vector<T> sorted;
        for (auto& item : list) sorted.insert(std::ranges::upper_bound(sorted, key(item), std::greater(), key), item);
        return sorted;
    }
    // How often each element occurs, in the order of their first occurrence.
    template <class T> static std::vector<std::pair<T, int>> MapToFrequencyDictionary(const std::vector<T>& list) {
        std::vector<std::pair<T, int>> counts;
        for (auto& item : list) {
            auto known = std::ranges::find(counts, item, &std::pair<T, int>::first);
            if (known == counts.end()) counts.emplace_back(item, 1);
            else ++known->second;
        }
        return counts;
    }
};
