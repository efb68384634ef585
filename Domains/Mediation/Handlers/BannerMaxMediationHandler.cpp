/*
 * Shows banners and changes them on a timer. A unit that is loaded appears at once; otherwise its
 * id waits in _pendingShowBannerId until OnLoaded shows it. Each change also requests the
 * following unit, so that it can be ready in time. HideBanners cancels the timer and the waiting
 * id, and only ShowBanners starts the cycle again.
 */
#include "Domains/Mediation/Handlers/BannerMaxMediationHandler.h"

static constexpr const char* BannerSwitchTimerKey = "banner_switch_timer";

void BannerMaxMediationHandler::ShowBanners() {
    // Availability is tested first, so a refused call leaves the flag false and a later call can
    // succeed. A call while banners are shown does nothing.
    if (!IsAdAvailable() || std::exchange(_areBannersShown, true)) return;
    IsLoaded() ? _ads->Show(AdUnitType(), Unit().AdUnitId) : LoadAndShowPending();
    LoadNextBanner();
    int32_t interval = _configuration->MediationConfiguration().BannerRefreshInterval;
    // An interval of zero or less means no changes.
    if (interval <= 0) return;
    _bannerTimer = _timerService->CreateSimpleTimer(BannerSwitchTimerKey, float(interval), true);
    Listen(_bannerTimer->OnComplete, &BannerMaxMediationHandler::SwitchBanners);
}

void BannerMaxMediationHandler::LoadAndShowPending() {
    _pendingShowBannerId = Unit().AdUnitId;
    _ads->Load(AdUnitType(), _pendingShowBannerId);
}

void BannerMaxMediationHandler::LoadNextBanner() {
    // With a single unit, Unit(1) would be the current unit again.
    if (AdUnits().size() > 1) _ads->Load(AdUnitType(), Unit(1).AdUnitId);
}

void BannerMaxMediationHandler::OnLoaded(const AdInfo& ad) {
    // Units loaded in advance arrive here too and mustn't appear before their turn.
    if (_pendingShowBannerId != ad.UnitId) return;
    _pendingShowBannerId.clear();
    _ads->Show(AdUnitType(), ad.UnitId);
}

void BannerMaxMediationHandler::SwitchBanners() {
    if (!CanTryToHandle()) return;
    if (AdUnits().size() < 2) return LoadAndShowPending(); // the old ad stays until the new one is loaded
    // Comes before NextUnit, after which Unit() is a different banner.
    _ads->HideBanner(Unit().AdUnitId);
    NextUnit();
    IsLoaded() ? _ads->Show(AdUnitType(), Unit().AdUnitId) : LoadAndShowPending();
    LoadNextBanner();
}

void BannerMaxMediationHandler::HideBanners() {
    _pendingShowBannerId.clear();
    _areBannersShown = false;
    _timerService->CancelTimer(BannerSwitchTimerKey);
    for (auto& unit : AdUnits()) _ads->HideBanner(unit.AdUnitId);
}

void BannerMaxMediationHandler::DestroyBanners() {
    HideBanners();
    for (auto& unit : AdUnits()) _ads->DestroyBanner(unit.AdUnitId);
    FirstUnit();
}
