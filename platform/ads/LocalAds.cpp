#include "platform/ads/LocalAds.h"

using enum MediationAdUnitType;

static constexpr const char* OurNetwork = "Ottilie";
static constexpr float StartSeconds = 0.8f, LeastWait = 0.3f, OpeningSeconds = 0.1f;

void LocalAds::StartFor(const std::string&) {
    _chance = Random(uint32_t(Clocks::UtcNow()));
    if (Starts) After(RealSeconds(StartSeconds), [this] { Started(); });
}

// ---- loading

void LocalAds::Load(MediationAdUnitType type, const std::string& unitId) {
    Unit unit(type, unitId);
    _known.insert(unit);
    if (type == Banner && IsReady(type, unitId)) _ads.erase(unit); // loads another banner for the same place
    if (!_ads.emplace(unit, std::nullopt).second) return;          // already loaded or loading
    float wait = _chance.Range(std::min(LeastWait, MostWait), MostWait);
    After(RealSeconds(wait), [=, this] { Answer(unit, wait); });
}

AdInfo LocalAds::Draw(const Unit& unit) {
    const std::map<MediationAdUnitType, float> cents = {
        {RewardedVideo, 2.f}, {Interstitial, InterstitialCents}, {Banner, 0.05f}, {AppOpen, 0.8f}};
    return {.Type = unit.first,
            .UnitId = unit.second,
            .Network = OurNetwork,
            .Revenue = double(cents.at(unit.first) * _chance.Range(0.4f, 1.2f)) / 100};
}

void LocalAds::Answer(const Unit& unit, float waited) {
    auto found = _ads.find(unit);
    if (found == _ads.end() || found->second) return; // the banner was destroyed, or Restock has already answered
    auto latency = int64_t(waited * 1000);
    AdWaterfall waterfall{"local", {{OurNetwork, latency, true}}};
    if (_chance.NextDouble() < double(NoFill)) {
        _ads.erase(found);
        return LoadFailed({unit.first, unit.second, AdFailure::NoFill, "no ad now", latency, waterfall});
    }
    auto info = Draw(unit);
    info.LatencyMs = latency;
    info.Waterfall = waterfall;
    found->second = info;
    Loaded(info);
}

void LocalAds::Restock() {
    for (auto& unit : std::set(_known)) {
        _ads[unit].reset();
        Answer(unit, 0);
    }
}

bool LocalAds::IsReady(MediationAdUnitType type, const std::string& unitId) const {
    auto found = _ads.find({type, unitId});
    return found != _ads.end() && found->second;
}

// ---- on the screen

void LocalAds::Show(MediationAdUnitType type, const std::string& unitId, const std::string& placement) {
    auto found = _ads.find({type, unitId});
    bool isCovered = _open && type != Banner;
    if (isCovered || found == _ads.end() || !found->second) {
        AdFailure failure{type, unitId, -1, isCovered ? "another ad is open" : "not loaded"};
        After(RealSeconds(0), [=, this] { DisplayFailed(failure); });
        return;
    }
    auto info = *found->second;
    info.Placement = placement;
    if (type == Banner) {
        _banner = unitId;
        BannerChanged(_banner);
        return RevenuePaid(info);
    }
    _ads.erase(found);
    _open = {info, Clocks::Now(Clock::Game) + double(OpeningSeconds)};
    After(RealSeconds(OpeningSeconds), [this, info] {
        if (!_open) return;
        Opened(info);
        Displayed(info);
        RevenuePaid(info);
        if (LookedAtFor) After(GameSeconds(*LookedAtFor), [this] { Close(); });
    });
}

float LocalAds::SecondsLeft() const {
    if (!_open) return 0;
    float length = _open->Info.Type == RewardedVideo ? VideoSeconds : AdSeconds;
    return std::max(0.f, length - float(Clocks::Now(Clock::Game) - _open->Since));
}

void LocalAds::Hold(float seconds) {
    if (_open) _open->Since += double(seconds);
}

void LocalAds::Click() {
    if (_open) Clicked(AdInfo(_open->Info));
}

void LocalAds::Close() {
    if (!_open) return;
    bool pays = _open->Info.Type == RewardedVideo && SecondsLeft() <= 0;
    auto info = std::exchange(_open, {})->Info;
    Closed();
    if (pays) RewardReceived(info);
    Hidden(info);
}

void LocalAds::HideBanner(const std::string& unitId) {
    if (_banner != unitId) return;
    _banner.clear();
    BannerChanged(_banner);
}

void LocalAds::DestroyBanner(const std::string& unitId) {
    HideBanner(unitId);
    _ads.erase({Banner, unitId});
}
