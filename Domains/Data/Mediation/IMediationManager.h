#pragma once
#include "Domains/Data/Mediation/MediationPlacement.h"

struct RewardedVideoData {
    bool IsAvailable = false;
};

// The one way to ads.
class IMediationManager {
public:
    using RewardHandler = std::function<void(const std::string& placement)>;

    virtual ~IMediationManager() = default;
    Event<const RewardedVideoData&> OnRvAdAvailable;
    Event<> OnRvAdWatched;   // to its end
    Event<> OnRvAdBrokenOff; // closed too early, or not shown after all: it pays nothing

    virtual bool IsRewardedAdAvailable(const std::string& placement) const = 0;
    virtual bool ShowRewardedVideoByKey(RewardHandler rewarded, const std::string& placement) = 0; // false: none came
    virtual bool InterstitialAdAvailable() const = 0;
    virtual bool ShowInterstitial(std::function<void()> ended, std::function<void()> failed) = 0;
    virtual bool IsShowingAd() const = 0; // over the whole screen
    virtual void DisableAds() = 0;        // the player has hours without ads
};

class IMediationBannerController {
public:
    virtual ~IMediationBannerController() = default;
    virtual void ShowBanners() = 0;
    virtual void HideBanners() = 0;
    virtual void DestroyBanners() = 0;
};
