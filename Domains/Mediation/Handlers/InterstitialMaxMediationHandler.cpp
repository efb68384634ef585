/*
 * Logs when an interstitial appears and, after it has closed, counts it as watched. The base class
 * runs first in OnDisplayed, so the game is silenced before the event is logged with its delay
 * since ShowAdUnit.
 */
#include "Domains/Mediation/Handlers/InterstitialMaxMediationHandler.h"

void InterstitialMaxMediationHandler::OnDisplayed(const AdInfo& ad) {
    FullScreenMediationHandler::OnDisplayed(ad);
    LogGameEvent(
        "int_display",
        {{"current_episode", _episode->CurrentEpisodeId()}, {"ad_unit_id", ad.UnitId}, {"latency_ms", LatencyMs()}});
}

void InterstitialMaxMediationHandler::ReportShown(const AdInfo& ad) {
    LogGameEvent("int_shown", {{"current_episode", _episode->CurrentEpisodeId()}, {"ad_unit_id", ad.UnitId}});
    ReportWatched(&PlayerHistory::InterstitialAdCount, "int_watched", ad);
}
