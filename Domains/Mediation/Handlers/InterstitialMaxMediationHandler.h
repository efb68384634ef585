/*
 * Fits interstitials into the handler for full-screen ads. Only the hooks for events and
 * statistics are overridden; loading, showing and callbacks stay in the base classes.
 */
#pragma once
#include "Domains/Mediation/Handlers/BaseMaxMediationHandler.h"

// Ads that appear between two orders.
class InterstitialMaxMediationHandler : public FullScreenMediationHandler {
public:
    explicit InterstitialMaxMediationHandler(FullScreenAds& screen)
        : FullScreenMediationHandler(MediationAdUnitType::Interstitial, screen) {}

protected:
    void OnDisplayed(const AdInfo& ad) override;
    // ShowAdUnit calls this just before Show, so Unit() is the ad about to appear.
    void ReportClicked(const std::string&) override { LogGameEvent("int_clicked", {{"ad_unit_id", Unit().AdUnitId}}); }
    void ReportShown(const AdInfo& ad) override;
};
