#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/ITimerService.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "platform/ads/LocalAds.h"
#include "tools/play/Commands.h"
#include <iostream>

namespace {

// Prints every ad that covers the screen, and collects the rules that it broke.
class AdDiary : public Owner {
public:
    AdDiary() { Listen(_ads->Opened, &AdDiary::Note); }
    void Tell(std::optional<int> expected) {
        auto told = Format("%d ads between orders, %d videos", _count[1], _count[0]);
        std::cout << told << std::endl;
        if (!_faults.empty()) throw PlayFault(_faults);
        if (expected && expected != _count[1])
            throw PlayFault(Format("expected %d ads between orders, but found ", *expected) + told);
    }

    void EndPause() {
        for (const char* pause : {"IntAdTimerStart", "IntAdTimer"}) Inject<ITimerService>()->SkipTime(pause, 3600);
        _lastVideo = _lastInterstitial = -1e9;
    }

private:
    using Type = MediationAdUnitType;
    const ::MediationConfiguration& Config() const { return _configuration->MediationConfiguration(); }
    void Note(const AdInfo& ad) {
        double now = Clocks::Now(Clock::Game);
        ++_count[ad.Placement.empty() ? size_t(ad.Type) : 0]; // an interstitial that replaces a video counts as a video
        std::cout << TimeUtils::UtcNow().Text() << Format("  %5.1f min played  ", now / 60)
                  << EnumUtils<Type>::GetDisplayName(ad.Type) << " " << ad.Placement << std::endl;
        if (!ad.Placement.empty()) return CheckCap(ad.Placement);
        if (ad.Type != Type::Interstitial) return;
        Check(PauseIsOver(now), "too soon");
        Check(!_noAds->IsNoAdsActive(), "although the player has time without ads");
        Check(_lessons->ActiveFtue().empty(), "during a lesson");
        Check(_episode->CurrentEpisodeId() > Config().MinimumEpisodeInterstitial, "too early in the game");
        _lastInterstitial = now;
    }
    // Whether one of the two pauses has ended since the last ad.
    bool PauseIsOver(double now) const {
        double last = std::max(_lastVideo, _lastInterstitial);
        auto endedSince = [=](double end) { return end > last && end <= now; };
        return endedSince(_lastVideo + Config().IntAdTimerStartInterval) ||
               endedSince(_lastInterstitial + Config().IntAdTimerInterval);
    }
    void CheckCap(const std::string& placement) {
        _lastVideo = Clocks::Now(Clock::Game);
        int64_t noon = TimeUtils::GetNextUtc12AtNoonTimestamp();
        auto* cap = Config().GetRvCapSetting(placement);
        Check(!cap || ++_watched[{noon, placement}] <= cap->DailyCap, "above the daily cap of its place");
    }
    void Check(bool holds, const char* fault) {
        if (!holds) _faults += Format("an ad after %.1f min: ", Clocks::Now(Clock::Game) / 60) + fault + "\n";
    }

    int _count[4] = {};
    double _lastVideo = 0, _lastInterstitial = -1e9; // game seconds. The start counts as a video
    std::map<std::pair<int64_t, std::string>, int> _watched;
    std::string _faults;
    Inject<LocalAds> _ads;
    Inject<IMediationConfiguration> _configuration;
    Inject<INoAdsState> _noAds;
    Inject<IFtueDataProvider> _lessons;
    Inject<ICurrentEpisode> _episode;
};

AdDiary& TheDiary() {
    static AdDiary diary;
    return diary;
}

} // namespace

static PlayQuestion ads("ads",
                        "[N]: prints how many ads were shown since the first call. Fails if an ad ignored a cap or a "
                        "pause, or if there weren't N ads between orders",
                        [](PlayCall& call) {
                            TheDiary().Tell(call.HasMore() ? std::optional(int(call.Number())) : std::nullopt);
                        });

static PlayQuestion adPause("adpause", "ends the pause between two ads", [](PlayCall&) { TheDiary().EndPause(); });
