#pragma once
#include "engine/core/Random.h"
#include "platform/ads/IAds.h"

// Our own provider of ads, for trying out the game. It needs a moment to start and to load, and sometimes has no ad. A
// view draws the ads, see Opened. A video pays only if it is watched to the end.
class LocalAds : public Service, public IAds {
public:
    void StartFor(const std::string& userId) override;
    void Load(MediationAdUnitType type, const std::string& unitId) override;
    bool IsReady(MediationAdUnitType type, const std::string& unitId) const override;
    void Show(MediationAdUnitType type, const std::string& unitId, const std::string& placement) override;
    void HideBanner(const std::string& unitId) override;
    void DestroyBanner(const std::string& unitId) override;

    // For the view that draws the ads.
    Event<const AdInfo&> Opened; // fires when an ad covers the screen
    Event<> Closed;
    Event<const std::string&> BannerChanged; // carries the visible ad unit, or an empty text
    const std::string& BannerShown() const { return _banner; }
    bool IsOpen() const { return bool(_open); }
    float SecondsLeft() const; // until the ad can be closed, or the video pays
    void Hold(float seconds);  // stops the video for this time
    void Click();
    void Close();

    // Tests change these values.
    void Restock(); // replaces all loaded ads at once
    bool Starts = true;
    float NoFill = 0.125f; // the share of requests that bring no ad
    float MostWait = 2.5f; // in seconds: how long loading takes at most
    float VideoSeconds = 15, AdSeconds = 5;
    float InterstitialCents = 0.6f;   // usually worth less than a video
    std::optional<float> LookedAtFor; // seconds until an ad closes by itself, if nobody is playing

private:
    using Unit = std::pair<MediationAdUnitType, std::string>;
    AdInfo Draw(const Unit& unit);
    void Answer(const Unit& unit, float waited);

    struct Screen {
        AdInfo Info;
        double Since = 0; // game seconds, which don't pass in the background
    };
    std::map<Unit, std::optional<AdInfo>> _ads; // nothing while the ad is loading
    std::set<Unit> _known;                      // all units that were ever requested
    std::optional<Screen> _open;
    std::string _banner;
    Random _chance{0};
};
