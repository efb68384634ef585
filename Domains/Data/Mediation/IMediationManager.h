#pragma once

class IMediationManager {
public:
    virtual ~IMediationManager() = default;
    virtual void DisableAds() = 0; // the player has hours without ads
};

class IMediationBannerController {
public:
    virtual ~IMediationBannerController() = default;
    virtual void DestroyBanners() = 0;
};
