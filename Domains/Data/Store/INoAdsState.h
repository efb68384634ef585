#pragma once
#include "engine/core/Event.h"

// Whether the player has bought or won time without ads.
class INoAdsState {
public:
    virtual ~INoAdsState() = default;
    virtual bool IsNoAdsActive() const = 0;
    virtual bool IsNoAdsForeverActive() const = 0;
    virtual int64_t GetNoAdsOfferExpiryTimestamp() const = 0; // 0: never bought, or bought for ever
    Event<bool> OnNoAdsActiveChanged;
};
