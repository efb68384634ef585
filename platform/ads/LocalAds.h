#pragma once
#include "engine/core/Random.h"
#include "platform/ads/IAds.h"

// An ad network of our own, for trying out: it needs a moment to start and to load, sometimes has no ad, and shows
// pictures that a view draws (see Opened). A video pays only if it is watched to its end.
class LocalAds : public Service, public IAds {
public:
    void StartFor(const std::string& userId) override;
    void Load(MediationAdUnitType type, const std::string& unitId) override;
    bool IsReady(MediationAdUnitType type, const std::string& unitId) const override;
    void Show(MediationAdUnitType type, const std::string& unitId, const std::string& placement) override;
    void HideBanner(const std::string& unitId) override;
    void DestroyBanner(const std::string& unitId) override;

    // For whoever draws them.
    Event<const AdInfo&> Opened; // over the whole screen
    Event<> Closed;
    Event<const std::string&> BannerChanged; // the unit that is seen; empty: none
    const std::string& BannerShown() const { return _banner; }
    bool IsOpen() const { return bool(_open); }
    float SecondsLeft() const; // until it may be closed, or has paid
    void Hold(float seconds);  // the video stands still so long
    void Click();
    void Close();

    // How it behaves: a test sets it.
    void Restock(); // from now on; what was loaded is thrown away
    bool Starts = true;
    float NoFill = 0.125f; // part of the requests
    float MostWait = 2.5f; // seconds until an ad is there
    float VideoSeconds = 15, AdSeconds = 5;
    float InterstitialCents = 0.6f;   // as a rule less than a video
    std::optional<float> LookedAtFor; // closes itself then: nobody sits before the screen

private:
    using Unit = std::pair<MediationAdUnitType, std::string>;
    AdInfo Draw(const Unit& unit);
    void Answer(const Unit& unit, float waited);

    struct Screen {
        AdInfo Info;
        double Since = 0; // game seconds: it stands still while the phone is away
    };
    std::map<Unit, std::optional<AdInfo>> _ads; // none: under way
    std::set<Unit> _known;                      // ever asked for
    std::optional<Screen> _open;
    std::string _banner;
    Random _chance{0};
};
