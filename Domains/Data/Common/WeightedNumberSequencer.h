#pragma once
#include <deque>

struct WeightedNumber {
    int32_t Number = 0;
    int32_t Weight = 0; // how often it occurs
};

// The order in which a case gives its items. Each number occurs exactly as often as its weight says, shuffled so that
// no number occurs too often in a row.
class WeightedNumberSequencer {
public:
    static constexpr int32_t DefaultStreakAllowed = 5;

    WeightedNumberSequencer() = default;
    WeightedNumberSequencer(const std::vector<int32_t>& items, bool shuffle);
    WeightedNumberSequencer(int32_t length, const std::vector<WeightedNumber>& weights, int32_t maxStreak);

    const std::deque<int32_t>& Numbers() const { return _numbers; } // the next number is first
    int32_t Count() const { return int32_t(_numbers.size()); }
    bool IsEmpty() const { return _numbers.empty(); }
    std::optional<int32_t> Dequeue();
    void Clear() { _numbers.clear(); }

private:
    void Shuffle(std::vector<int32_t> numbers, int32_t maxStreak);
    std::deque<int32_t> _numbers;
};
