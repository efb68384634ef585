#pragma once
#include "Domains/Data/Mediation/MediationPlacement.h"

struct RewardedVideoData {
    bool IsAvailable = false;
};

// All features show ads through this interface.
class IMediationManager {
public:
    using RewardHandler = std::function<void(const std::string& placement)>;

    virtual ~IMediationManager() = default;
    Event<const RewardedVideoData&> OnRvAdAvailable;
    Event<> OnRvAdWatched;   // fires when the player has watched a video to its end
    Event<> OnRvAdBrokenOff; // fires when a video was closed too early or never shown, so that it pays nothing

    virtual bool IsRewardedAdAvailable(const std::string& placement) const = 0;
    // Returns false if there is no video.
    virtual bool ShowRewardedVideoByKey(RewardHandler rewarded, const std::string& placement) = 0;
    virtual bool InterstitialAdAvailable() const = 0;
    virtual bool ShowInterstitial(std::function<void()> ended, std::function<void()> failed) = 0;
    virtual bool IsShowingAd() const = 0; // whether an ad covers the whole screen
    virtual void DisableAds() = 0;        // shows no ads until the player's time without them is over
};

class IMediationBannerController {
public:
    virtual ~IMediationBannerController() = default;
    virtual void ShowBanners() = 0;
    virtual void HideBanners() = 0;
    virtual void DestroyBanners() = 0;
};
