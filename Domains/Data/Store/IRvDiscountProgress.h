#pragma once

// How far the player is with the coupon for watching videos. Zeros: there is none.
struct RvDiscountProgress {
    int32_t Percentage = 0, Watched = 0, Needed = 0;
};

class IRvDiscountProgress {
public:
    virtual ~IRvDiscountProgress() = default;
    virtual RvDiscountProgress DiscountProgress() const = 0;
};
