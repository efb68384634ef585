#pragma once
#include "Domains/Data/Analytics/IAdReporter.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Analytics/IMMPEpisodeProgressReporter.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "platform/analytics/IEventLog.h"
#include "platform/remote/IRemoteConfiguration.h"

#include <deque>

// What the running campaigns want to hear of: a value that the game's makers set.
struct SingularCampaignGoals {
    std::vector<int32_t> ReachedEpisodes;
    std::vector<int32_t> ReachedPurchase; // whole USD
    std::vector<int32_t> SketchbookAlbumsCompleted;
    FIELDS(ReachedEpisodes, ReachedPurchase, SketchbookAlbumsCompleted)
};

// Adds up what the player earns, spends and watches in his whole life here, and tells those who brought him; that only
// with his consent.
class SingularService : public Service,
                        public IEventLogger,
                        public IAdReporter,
                        public IMMPEpisodeProgressReporter,
                        public IMMPSketchbookProgressReporter {
public:
    void Start() override;
    std::optional<AnalyticsHandlerType> HandlerType() const override { return AnalyticsHandlerType::Singular; }
    void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters = {}) override;

    void ReportRevenue(const AdInfo& ad) override;
    void ReportWatched(MediationAdUnitType type, const std::string& placement) override;
    void ReportEpisodeReached(int32_t episodeId) override;
    void ReportSketchbookAlbumCompleted(int32_t sketchbookId) override;

private:
    void OnConsentGathered();
    void Send(const std::string& event);
    void HandleCurrencyUpdate(CurrencyType currency, int32_t delta);
    void ReportPurchase(const Purchase& purchase);
    void ReportPurchaseGoal(int32_t dollars);
    SingularCampaignGoals CampaignGoals() const;
    PlayerHistory& History() const { return _playerBehavior->History(); }

    static constexpr size_t MostPending = 1000; // then the oldest gives way
    bool _wasAsked = false;
    std::deque<std::string> _pendingEvents; // until the player was asked
    Inject<IConsentManager> _consent;
    Inject<IEventLog> _log;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<IPurchaseService> _purchases;
    Inject<IRemoteConfiguration> _remoteConfiguration;
};
