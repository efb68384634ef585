/*
 * Runs one ad format: reads its units, loads them, retries after failures and passes the
 * provider's events to virtual hooks. Init must come first, because it attaches the listeners and
 * IsWelcome is false until then. A load ends in Keep or in the LoadFailed listener, which report
 * it and then call OnLoaded or OnLoadFailed. For ads over the whole screen, ShowAdUnit stores two
 * callbacks, and OnHidden or OnDisplayFailed uses them up. Handlers that are given the same
 * FullScreenAds see each other's ads through it.
 */
#include "Domains/Mediation/Handlers/BaseMaxMediationHandler.h"
#include "Domains/Data/Analytics/IAdReporter.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "Ads";
static constexpr float RewardHandlingDelay = 0.15f;

static std::string NameOf(MediationAdUnitType type) { return EnumUtils<MediationAdUnitType>::GetDisplayName(type); }

// ---- ad units

void BaseMaxMediationHandler::Init() {
    // A second run would attach the listeners twice, and every event would be handled twice.
    if (std::exchange(_isInitialized, true)) return;
    auto& configuration = _configuration->MediationConfiguration();
    _adUnits = configuration.GetAdUnits(MediationProviderType::MAX, _adUnitType);
    // Leaves only valid units, so the rotation needn't skip any.
    std::erase_if(_adUnits, [](auto& unit) { return !unit.IsValid(); });
    _adRotationType = configuration.GetAdRotationType(MediationProviderType::MAX, _adUnitType);
    ListenToAds();
}

const MediationAdUnit& BaseMaxMediationHandler::Unit(size_t ahead) const {
    // Static, because a reference to it is returned. Thanks to it, callers can use Unit() even
    // when there are no units.
    static const MediationAdUnit none;
    // The index only grows, and the remainder brings it into range: with three units and an index
    // of 4, Unit() is at position 1 and Unit(1) at position 2.
    return _adUnits.empty() ? none : _adUnits[(_currentIndex + ahead) % _adUnits.size()];
}

// ---- loading

bool BaseMaxMediationHandler::LoadAd(bool increment) {
    if (!CanTryToHandle() || _adUnits.empty()) return false;
    // Comes after the check, so the rotation stands still while ads aren't allowed.
    if (increment) NextUnit();
    _ads->Load(_adUnitType, Unit().AdUnitId);
    return true;
}

void BaseMaxMediationHandler::RetryLater() {
    static constexpr int MaxRetryCount = 4;
    _retryAttempt = std::min(_retryAttempt + 1, MaxRetryCount);
    // The waits are 2, 4 and 8 seconds, then 16 for each further failure, until Keep sets the
    // count back to 0.
    int seconds = 1 << _retryAttempt;
    LogInfo(Format("%s ad: retrying in %d seconds...", NameOf(_adUnitType).c_str(), seconds), LogTag);
    _retry.Stop();
    // A retry moves on to the next unit, whatever the rotation type says.
    _retry = After(RealSeconds(float(seconds)), [this] { LoadAd(true); });
}

// ---- events of the provider

template <class Told, class React> void BaseMaxMediationHandler::ListenTo(Event<const Told&>& event, React react) {
    Listen(event, [this, react](const Told& told) {
        if (told.Type == _adUnitType) react(told);
    });
}

void BaseMaxMediationHandler::ListenToAds() {
    // Adds a log line in front of a hook. A call through a member pointer is still virtual, so it
    // reaches the override in the derived handler.
    auto heard = [this](const char* what, void (BaseMaxMediationHandler::*react)(const AdInfo&)) {
        return [=, this](const AdInfo& ad) {
            LogInfo(NameOf(_adUnitType) + " ad " + what + ": " + ad.UnitId, LogTag);
            (this->*react)(ad);
        };
    };
    ListenTo(_ads->Loaded, heard("loaded", &BaseMaxMediationHandler::Keep));
    ListenTo(_ads->Displayed, heard("displayed", &BaseMaxMediationHandler::OnDisplayed));
    ListenTo(_ads->RewardReceived, heard("received reward", &BaseMaxMediationHandler::OnRewardReceived));
    ListenTo(_ads->Hidden, heard("hidden", &BaseMaxMediationHandler::OnHidden));
    ListenTo(_ads->RevenuePaid, [](const AdInfo& ad) {
        for (auto* reporter : Services::All<IAdReporter>()) reporter->ReportRevenue(ad);
    });
    ListenTo(_ads->LoadFailed, [this](const AdFailure& failure) {
        Failed(failure);
        ReportLoad({.Type = failure.Type,
                    .UnitId = failure.UnitId,
                    .LatencyMs = failure.LatencyMs,
                    .Waterfall = failure.Waterfall},
                   &failure);
        // Comes last, because the hook may schedule the next attempt.
        OnLoadFailed();
    });
    ListenTo(_ads->DisplayFailed, [this](const AdFailure& failure) {
        Failed(failure);
        OnDisplayFailed();
    });
}

void BaseMaxMediationHandler::Keep(const AdInfo& ad) {
    // The new ad and the cleared retry count are stored before OnLoaded, so overrides already see
    // them.
    _currentAdInfo = ad;
    _retryAttempt = 0;
    ReportLoad(ad);
    OnLoaded(ad);
}

// ---- logs and statistics

void BaseMaxMediationHandler::Failed(const AdFailure& failure) const {
    LogInfo(Format("%s ad %s failed with error %d: %s", NameOf(_adUnitType).c_str(), failure.UnitId.c_str(),
                   failure.Code, failure.Message.c_str()),
            LogTag);
}

// Returns an empty text if the list is too long for an event.
static std::string FormattedLatencies(const AdWaterfall& waterfall) {
    static constexpr size_t MaxEventParamCharacters = 99;
    std::string list;
    for (auto& response : waterfall.Responses)
        if (response.IsBidding && response.LatencyMs >= 1 && !response.Network.empty())
            list += (list.empty() ? "" : ",") + std::string("{\"Network\":") + ToJson(response.Network) +
                    ",\"Latency\":" + std::to_string(response.LatencyMs) + "}";
    list = "[" + list + "]";
    // The text is dropped whole, since a shortened one would no longer be valid JSON. An entry for
    // a network called Abc with a latency of 120 has 31 characters: three entries make 97 with
    // commas and brackets and are kept, a fourth leaves nothing.
    return list.size() < MaxEventParamCharacters ? list : "";
}

void BaseMaxMediationHandler::ReportLoad(const AdInfo& ad, const AdFailure* failure) const {
    if (_adUnitType != MediationAdUnitType::RewardedVideo && _adUnitType != MediationAdUnitType::Interstitial) return;
    if (failure && failure->Code != AdFailure::NoFill && failure->Code != AdFailure::LoadFailed) return;
    std::vector<AnalyticsParameter> parameters = {
        {"user_adid", _player->PlayerAdId()}, {"ad_unit_id", ad.UnitId},
        {"ad_type", NameOf(_adUnitType)},     {"ad_load", !failure},
        {"latency_ms", ad.LatencyMs},         {"latencies", FormattedLatencies(ad.Waterfall)},
        {"waterfall", ad.Waterfall.Name}};
    if (failure) parameters.push_back({"error_code", failure->Code});
    LogGameEvent("ad_load_latency", parameters);
}

void BaseMaxMediationHandler::ReportWatched(uint32_t PlayerHistory::* total, const char* property, const AdInfo& ad) {
    // `total` selects the counter. It is raised first, so the user property below gets the new
    // number.
    uint32_t count = ++(_playerBehavior->History().*total);
    for (auto* reporter : Services::All<IAdReporter>()) reporter->ReportWatched(_adUnitType, ad.Placement);
    SetUserProperty(property, count);
}

// ---- over the whole screen

bool FullScreenMediationHandler::ShowAdUnit(std::function<void()> ended, std::function<void()> failed,
                                            const std::string& placement) {
    if (_screen.IsShowingAd() || !IsAdAvailable()) {
        if (failed) failed();
        return false;
    }
    // Both are stored before Show, because the events that it causes use them up.
    _onReward = std::move(ended);
    _onError = std::move(failed);
    // LatencyMs counts from here.
    _clickTime = Clocks::Now(Clock::Real);
    ReportClicked(placement);
    _ads->Show(AdUnitType(), Unit().AdUnitId, placement);
    return true;
}

void FullScreenMediationHandler::OnDisplayed(const AdInfo&) { _screen.SetShowing(true); }

void FullScreenMediationHandler::OnDisplayFailed() {
    // Nothing was watched, so the success callback is dropped before the failure is told.
    _onReward = {};
    _screen.SetShowing(false);
    LoadAd(true);
    // The member is emptied before the call, so the callback may start another ad and store new
    // callbacks.
    if (auto failed = std::exchange(_onError, {})) failed();
}

void FullScreenMediationHandler::OnHidden(const AdInfo& ad) {
    _screen.SetShowing(false);
    ReportShown(ad);
    // The ad was shown, so its failure callback no longer applies.
    _onError = {};
    // The callback moves into the timer, so an ad started within these 0.15 seconds can't
    // overwrite it.
    After(RealSeconds(RewardHandlingDelay), [ended = std::exchange(_onReward, {})] {
        if (ended) ended();
    });
    LoadNext();
}
