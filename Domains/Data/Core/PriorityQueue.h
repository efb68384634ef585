#pragma once
#include <stdexcept>

// Returns the smallest element first, and equal elements in the order in which they were added. Compares with `<` or
// the given comparison. Remove uses `==`.
template <class T, class Compare = std::less<T>> class PriorityQueue {
public:
    int Count() const { return int(_data.size()); }
    void Enqueue(T item) {
        _data.push_back({std::move(item), _arrivals++});
        std::push_heap(_data.begin(), _data.end(), IsAfter);
    }
    T Dequeue() {
        if (_data.empty()) throw std::out_of_range("the priority queue is empty");
        std::pop_heap(_data.begin(), _data.end(), IsAfter);
        T first = std::move(_data.back().Item);
        _data.pop_back();
        return first;
    }
    template <class F> bool CheckItemFor(F predicate) const {
        return std::ranges::any_of(_data, predicate, &Entry::Item);
    }
    template <class F> std::vector<T> Where(F predicate) const { // returns them in no particular order
        std::vector<T> found;
        for (auto& entry : _data)
            if (predicate(entry.Item)) found.push_back(entry.Item);
        return found;
    }
    void Remove(const T& item) { // removes the first equal item
        auto found = std::ranges::find(_data, item, &Entry::Item);
        if (found == _data.end()) return;
        _data.erase(found);
        std::make_heap(_data.begin(), _data.end(), IsAfter);
    }
    void Clear() { _data.clear(); }

private:
    struct Entry {
        T Item;
        uint64_t Arrival;
    };
    static bool IsAfter(const Entry& a, const Entry& b) {
        if (Compare()(b.Item, a.Item)) return true;
        return !Compare()(a.Item, b.Item) && b.Arrival < a.Arrival;
    }
    std::vector<Entry> _data; // a heap
    uint64_t _arrivals = 0;
};
