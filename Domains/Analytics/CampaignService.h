#pragma once
#include "Domains/Analytics/AnalyticsHandlers.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/attribution/IAttribution.h"
#include "platform/push/IPush.h"

// Reports which campaign led the player to the game, if there is consent, and the token for push messages.
class CampaignService : public Service, public IStartupStep {
public:
    void Start() override;
    // This phase comes after the question about ads.
    StartupPhase Phase() const override { return StartupPhase::MediationInit; }
    Task<> Prepare(Progress progress) override;

private:
    void OnToken(const std::string& token);
    void OnMessage(const PushMessage& message);
    void SyncAttribution();
    void ReportAttribution(const Attribution& attribution);

    Inject<IAttribution> _attribution;
    Inject<IConsentManager> _consent;
    Inject<IPush> _push;
    Inject<FirebaseAnalyticsHandler> _firebase;
};
