#pragma once
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "platform/ads/IConsent.h"

// Asks in the start, before anything of the ads is begun. The game goes on whatever comes of it.
class ConsentManager : public Service, public IConsentManager, public IStartupStep {
public:
    bool CanRequestAds() const override { return _service->CanRequestAds(); }
    bool DidConsent() const override;
    Task<bool> GetUserConsent() override;
    StartupPhase Phase() const override { return StartupPhase::UserConsent; }
    Task<> Prepare(Progress) override;

private:
    Inject<IConsent> _service;
};
