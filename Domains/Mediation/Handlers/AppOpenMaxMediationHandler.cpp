/*
 * Loads an app-open ad on request and limits how often one is shown. PrepareAppOpenAd keeps the
 * caller's callback until loading has ended, and ShowAppOpenAd starts the throttle period when it
 * succeeds. The conditions in CanTryToHandle apply to loading as well as to showing, because the
 * base class asks it for both.
 */
#include "Domains/Mediation/Handlers/AppOpenMaxMediationHandler.h"
#include "Domains/Data/Core/TimeUtils.h"

bool AppOpenMaxMediationHandler::CanTryToHandle() const {
    return FullScreenMediationHandler::CanTryToHandle() && _ftueDataProvider->FinishedTutorial() &&
           !_screen.IsShowingAd() &&
           _playerBehavior->History().GetTotalDaysPlayed() >=
               _configuration->MediationConfiguration().AppOpenAdStartDay &&
           !IsThrottled();
}

bool AppOpenMaxMediationHandler::IsThrottled() const {
    static constexpr int64_t MinuteMs = 60'000;
    // A timestamp of 0 means that this handler has shown nothing yet, so nothing is throttled.
    // With AppOpenThrottleMinutes at 5, the next ad has to wait 300,000 ms.
    return _lastOpenTimestamp && TimeUtils::GetCurrentUtcTimestampMillis() - _lastOpenTimestamp <
                                     MinuteMs * _configuration->MediationConfiguration().AppOpenThrottleMinutes;
}

void AppOpenMaxMediationHandler::PrepareAppOpenAd(Ready ready) {
    if (CanTryToHandle() && !IsLoaded()) {
        // Must be in place before loading starts, because OnLoaded and OnLoadFailed answer through
        // it. If LoadAd refuses, no event will come, so the callback is taken back and answered
        // below.
        _appOpenAdReadyCallback = std::move(ready);
        if (LoadAd(false)) return;
        ready = std::exchange(_appOpenAdReadyCallback, {});
    }
    if (ready) ready(IsAdAvailable());
}

bool AppOpenMaxMediationHandler::ShowAppOpenAd(std::function<void()> ended, std::function<void()> failed) {
    if (!ShowAdUnit(std::move(ended), std::move(failed))) return false;
    _lastOpenTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
    return true;
}

void AppOpenMaxMediationHandler::OnLoadFailed() {
    // Uses up the callback: the caller waits for one attempt, not for the retries.
    Answer(false);
    if (_configuration->MediationConfiguration().IsAppOpenOnBackground) RetryLater();
}

void AppOpenMaxMediationHandler::ReportShown(const AdInfo& ad) {
    LogGameEvent("app_open_shown", {{"current_episode", _episode->CurrentEpisodeId()}, {"ad_unit_id", ad.UnitId}});
    ReportWatched(&PlayerHistory::AppOpenAdCount, "app_open_watched", ad);
}
