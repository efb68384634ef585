#pragma once

// How many videos the player has watched for the coupon. All zero if there is no coupon.
struct RvDiscountProgress {
    int32_t Percentage = 0, Watched = 0, Needed = 0;
};

class IRvDiscountProgress {
public:
    virtual ~IRvDiscountProgress() = default;
    virtual RvDiscountProgress DiscountProgress() const = 0;
};
