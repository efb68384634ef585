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

// The goals that running campaigns count, from a remote value.
struct SingularCampaignGoals {
    std::vector<int32_t> ReachedEpisodes;
    std::vector<int32_t> ReachedPurchase; // whole USD
    std::vector<int32_t> SketchbookAlbumsCompleted;
    FIELDS(ReachedEpisodes, ReachedPurchase, SketchbookAlbumsCompleted)
};

// Counts everything that the player has ever earned and spent. With the player's consent, it reports these totals,
// watched ads and purchases to the ad network that led the player to the game.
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

    static constexpr size_t MostPending = 1000; // further events replace the oldest ones
    bool _wasAsked = false;
    std::deque<std::string> _pendingEvents; // kept until the player has answered the question about ads
    Inject<IConsentManager> _consent;
    Inject<IEventLog> _log;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<IPurchaseService> _purchases;
    Inject<IRemoteConfiguration> _remoteConfiguration;
};
