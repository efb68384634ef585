#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Gifts/GiftsSaveData.h"

// One-time flags kept with the gifts.
struct GiftKeys {
    static constexpr const char* FirstGiftingCompleteKey = "first_gifting_complete";
    static constexpr const char* FirstGiftReleasedKey = "first_gift_released";
    static constexpr const char* FirstStarManiaClaimedKey = "first_star_mania_claimed";
    static constexpr const char* FirstGiftingReadyKey = "first_gifting_ready";
    static constexpr const char* FirstRcLoadedKey = "first_rc_loaded";
    static constexpr const char* FirstRcClaimedKey = "first_rc_claimed";
};

struct ItemGiftData {
    int32_t ItemId = 0;
    int32_t Unclaimed = 0; // the number of waiting gifts
};

class IGiftsDataUpdater {
public:
    virtual ~IGiftsDataUpdater() = default;
    Event<int32_t> OnGiftAdded; // item id
    virtual void AddItemGift(int32_t itemId) = 0;
};

// Items that players win outside of the board wait here until they are placed on it. The gift of a running lesson comes
// first, then items that a client needs, then the one that was won last.
class IGiftsDataProvider : public IGiftsDataUpdater, public IOneTimeBool {
public:
    virtual bool AreAnyUnclaimedGifts() const = 0;
    virtual std::optional<ItemGiftData> PeekNextGift() const = 0;
    virtual std::optional<ItemGiftData> GetNextGift() = 0; // returns the next gift and removes it from the queue
    virtual const GiftsSaveData& GetGiftsSaveData() const = 0;
    virtual bool HasGift(int32_t itemId) const = 0;
    // For the gift of a lesson. It comes first while the lock is held.
    [[nodiscard]] virtual SharedLock PutFirst(int32_t itemId) = 0;
    Event<> OnLessonGiftChanged; // another gift may be the next one now
};
