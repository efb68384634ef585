#pragma once
#include "engine/core/Event.h"
#include "engine/core/Record.h"

ENUM(MediationAdUnitType, RewardedVideo, Interstitial, Banner, AppOpen)

// One network that the provider has asked for an ad.
struct AdNetworkResponse {
    std::string Network;
    int64_t LatencyMs = 0;
    bool IsBidding = false;
};
struct AdWaterfall {
    std::string Name;
    std::vector<AdNetworkResponse> Responses;
};

struct AdInfo {
    MediationAdUnitType Type{};
    std::string UnitId;    // the provider's name for the place in the game
    std::string Network;   // the network that sold the ad and pays for it
    std::string Placement; // the placement that was passed to Show
    double Revenue = 0;    // in dollars
    int64_t LatencyMs = 0; // how long the ad took to load
    AdWaterfall Waterfall;
};

struct AdFailure {
    static constexpr int NoFill = 204, LoadFailed = -5001;
    MediationAdUnitType Type{};
    std::string UnitId;
    int Code = 0;
    std::string Message;
    int64_t LatencyMs = 0;
    AdWaterfall Waterfall;
};

// Loads ads and shows them over the game. Results arrive later, as events.
class IAds {
public:
    virtual ~IAds() = default;
    Event<> Started;
    Event<const AdInfo&> Loaded, Displayed, Clicked, RevenuePaid;
    Event<const AdInfo&> RewardReceived; // fires when a video has run to its end, but maybe only after Hidden
    Event<const AdInfo&> Hidden;         // fires when an ad that covered the screen has closed
    Event<const AdFailure&> LoadFailed, DisplayFailed;

    virtual void StartFor(const std::string& userId) = 0; // Started may never fire
    virtual void Load(MediationAdUnitType type, const std::string& unitId) = 0;
    virtual bool IsReady(MediationAdUnitType type, const std::string& unitId) const = 0;
    virtual void Show(MediationAdUnitType type, const std::string& unitId, const std::string& placement = {}) = 0;
    virtual void HideBanner(const std::string& unitId) = 0;
    virtual void DestroyBanner(const std::string& unitId) = 0;
};
