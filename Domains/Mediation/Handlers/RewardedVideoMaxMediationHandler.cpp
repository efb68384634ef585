/*
 * Shows rewarded videos and pays for each at most once. Payment needs two things, which may come
 * in either order: the reward report sets _isRewarded, and the closed video fills _unpaid.
 * Whichever comes second leads to PayClosedVideo, which empties _unpaid and calls Pay. An
 * interstitial that earns more can replace the video, and it pays as soon as its end is handled,
 * without a report.
 */
#include "Domains/Mediation/Handlers/RewardedVideoMaxMediationHandler.h"
#include "Domains/Data/Store/IRvDiscountProgress.h"
#include "engine/core/Log.h"

// Some providers report a watched video only after it has closed. After these seconds, the player needn't wait for the
// report any more, but it still pays.
static constexpr float LongestDelay = 1.5f;

bool RewardedVideoMaxMediationHandler::IsAdAvailable(const std::string& placement) const {
    return IsAdAvailable() && _offers->CanDisplayRvPlacementByName(placement);
}

void RewardedVideoMaxMediationHandler::OnLoadFailed() {
    RetryLater();
    OnRvAdAvailable({false});
}

bool RewardedVideoMaxMediationHandler::ShowRewardedVideo(IMediationManager::RewardHandler rewarded,
                                                         const std::string& placement) {
    if (!IsAdAvailable()) {
        LogWarning("Rewarded video ad is not ready: " + placement, "Ads");
        return false;
    }
    _lateReport.Finish(); // of the video before this one
    auto brokenOff = [this] { OnRvAdBrokenOff(); };
    // A video worth 0.01 gives way to an interstitial worth 0.02. At equal revenue the video is
    // shown.
    bool isLess = _interstitials.IsAdAvailable() && CurrentAdInfo()->Revenue < _interstitials.CurrentAdInfo()->Revenue;
    auto payAnyway = [=, this] {
        LogGameEvent("rv_tap_int_shown",
                     {{"current_episode", _episode->CurrentEpisodeId()}, {"rv_placement", placement}});
        Pay(rewarded, placement);
    };
    if (isLess && _interstitials.ShowAdUnit(payAnyway, brokenOff, placement)) return true;
    // Clears what the previous video left, so that its report or unpaid reward can't count for
    // this one.
    _isRewarded = false;
    _unpaid = {};
    auto ended = [=, this] {
        // Outlasts the delay below: a report after 3 seconds still pays, unless another video has
        // been started by then.
        _unpaid = [=, this] { Pay(rewarded, placement); };
        // This runs 0.15 seconds after closing, so without a report OnRvAdBrokenOff follows about
        // 1.65 seconds after closing.
        if (_isRewarded) PayClosedVideo();
        else _lateReport = After(RealSeconds(LongestDelay), brokenOff);
    };
    return ShowAdUnit(ended, brokenOff, placement);
}

void RewardedVideoMaxMediationHandler::PayClosedVideo() {
    // A player who is paid in time mustn't also be told that the video was broken off.
    _lateReport.Stop();
    // While the video is still open, _unpaid is empty and nothing happens. The exchange also keeps
    // a second report from paying again.
    if (auto pay = std::exchange(_unpaid, {})) pay();
}

// Changes the count and pays the reward in one call, so that every save holds both or neither.
void RewardedVideoMaxMediationHandler::Pay(const IMediationManager::RewardHandler& rewarded,
                                           const std::string& placement) {
    _offers->MarkRvPlacementShown(placement);
    if (rewarded) rewarded(placement);
    _playerProgress->SaveProgress(SavePriority::High, "Rewarded Video Watched");
    OnRvAdWatched();
}

void RewardedVideoMaxMediationHandler::OnDisplayed(const AdInfo& ad) {
    FullScreenMediationHandler::OnDisplayed(ad);
    LogGameEvent(
        "rv_display",
        {{"current_episode", _episode->CurrentEpisodeId()}, {"ad_unit_id", ad.UnitId}, {"latency_ms", LatencyMs()}});
    // The video on display is used up, so offers must not count on it.
    OnRvAdAvailable({false}); // until the next video is loaded
}

void RewardedVideoMaxMediationHandler::OnRewardReceived(const AdInfo& ad) {
    // If the video is still open, this flag is what makes it pay when it closes.
    _isRewarded = true;
    Report("rv_shown", ad.Placement);
    ReportWatched(&PlayerHistory::InterstitialRewardedVideoCount, "rv_watched", ad);
    PayClosedVideo();
}

void RewardedVideoMaxMediationHandler::Report(const char* event, const std::string& placement) const {
    RvDiscountProgress discount;
    // Without such a store the default values are logged; with several, the last one counts.
    for (auto* store : Services::All<IRvDiscountProgress>()) discount = store->DiscountProgress();
    LogGameEvent(event, {{"rv_placement", placement.empty() ? "unknown" : placement},
                         {"current_episode", _episode->CurrentEpisodeId()},
                         {"rv_discount_coupon", discount.Percentage},
                         {"rv_discount_progress", discount.Watched},
                         {"rv_cap", discount.Needed},
                         {"ad_unit_id", Unit().AdUnitId}});
}
