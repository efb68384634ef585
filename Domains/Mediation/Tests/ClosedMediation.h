#pragma once
#include "Domains/Data/Mediation/IMediationManager.h"

// For tests of features that also work without ads.
class ClosedMediation : public Service, public IMediationManager, public IMediationBannerController {
public:
    bool IsRewardedAdAvailable(const std::string&) const override { return false; }
    bool ShowRewardedVideoByKey(RewardHandler, const std::string&) override { return false; }
    bool InterstitialAdAvailable() const override { return false; }
    bool ShowInterstitial(std::function<void()>, std::function<void()>) override { return false; }
    bool IsShowingAd() const override { return false; }
    void DisableAds() override {}
    void ShowBanners() override {}
    void HideBanners() override {}
    void DestroyBanners() override {}
};
