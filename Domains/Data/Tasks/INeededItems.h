#pragma once

// The items that the visible tasks still need.
class INeededItems {
public:
    virtual ~INeededItems() = default;
    virtual bool IsNeeded(int32_t itemId) const = 0;
    virtual std::vector<int32_t> GetCurrentEpisodeNeededItems() const = 0; // each id once
    // Needed items that are neither on the board nor in the wardrobe, each as often as it is missing.
    virtual std::vector<int32_t> GetMissingItems() const = 0;
};
