/*
 * Connects the player's history, purchases and ad revenue with the event log. Other code reaches
 * the service through its interfaces: for properties, for ads and for the step at startup.
 * Currency changes and payments arrive through the listeners that Start adds, so their handlers
 * are private.
 */
#pragma once
#include "Domains/Data/Analytics/IAdReporter.h"
#include "Domains/Data/Analytics/IUserProperties.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Data/Store/IRvDiscountProgress.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "platform/analytics/IEventLog.h"

// Reports properties of the player, purchases, and revenue from ads.
class MixpanelService : public Service, public IUserProperties, public IAdReporter, public IStartupStep {
public:
    void Start() override;
    // By then, the saved game is loaded.
    StartupPhase Phase() const override { return StartupPhase::AddressablesDownload; }
    Task<> Prepare(Progress progress) override;
    void SetUserProperty(const std::string& name, const std::string& value) override;
    void ReportRevenue(const AdInfo& ad) override;
    void ReportWatched(MediationAdUnitType, const std::string&) override {} // the user properties contain the totals

private:
    // delta is the change of the balance: above 0 for gained, below 0 for spent.
    void HandleCurrencyUpdate(CurrencyType currency, int32_t delta);
    // Sends the sum over the player's lifetime: everything gained if isCollected is true,
    // otherwise everything spent.
    void ReportTotal(CurrencyType currency, bool isCollected);
    void LogPurchaseSuccess(const Purchase& purchase);

    Inject<IEventLog> _log;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<IPurchaseService> _purchases;
    Inject<IRvDiscountProgress> _discount;
};
