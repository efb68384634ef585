#include "Domains/Data/Common/WeightedNumberSequencer.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static bool HasLongStreak(const std::vector<int32_t>& numbers, int32_t maxStreak) {
    int32_t streak = 1;
    for (size_t i = 1; i < numbers.size(); ++i) {
        streak = numbers[i] == numbers[i - 1] ? streak + 1 : 1;
        if (streak > maxStreak) return true;
    }
    return false;
}

WeightedNumberSequencer::WeightedNumberSequencer(const std::vector<int32_t>& items, bool shuffle) {
    if (shuffle) Shuffle(items, DefaultStreakAllowed);
    else _numbers.assign(items.begin(), items.end());
}

WeightedNumberSequencer::WeightedNumberSequencer(int32_t length, const std::vector<WeightedNumber>& weights,
                                                 int32_t maxStreak) {
    int32_t sum = 0;
    for (auto& weight : weights) sum += weight.Weight;
    if (sum != length)
        throw std::invalid_argument(
            Format("Sum of weights (%d) must equal sequence length (%d)", int(sum), int(length)));
    std::vector<int32_t> numbers;
    for (auto& weight : weights) numbers.insert(numbers.end(), size_t(std::max(weight.Weight, 0)), weight.Number);
    Shuffle(std::move(numbers), maxStreak);
}

// Gives up after half as many tries as there are numbers. Then the order may contain a long streak.
void WeightedNumberSequencer::Shuffle(std::vector<int32_t> numbers, int32_t maxStreak) {
    for (size_t tries = numbers.size() / 2; tries > 0; --tries) {
        EnumerableExtensions::ShuffleInPlace(numbers);
        if (!HasLongStreak(numbers, maxStreak)) break;
    }
    _numbers.assign(numbers.begin(), numbers.end());
}

std::optional<int32_t> WeightedNumberSequencer::Dequeue() {
    if (_numbers.empty()) return {};
    auto number = _numbers.front();
    _numbers.pop_front();
    return number;
}
