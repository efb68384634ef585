#pragma once
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "platform/ads/IConsent.h"

// Players are asked for consent once the first bonuses for videos are available. The game's start only reads an earlier
// answer. Ads aren't loaded until there is one.
class ConsentManager : public Service, public IConsentManager, public IStartupStep {
public:
    bool CanRequestAds() const override { return _service->CanRequestAds(); }
    bool DidConsent() const override;
    bool DidRefuse() const override { return _service->Status() == ConsentStatus::Required; }
    Task<bool> GetUserConsent() override;
    Task<> AskAgain(); // the old answer counts until the player gives a new one
    StartupPhase Phase() const override { return StartupPhase::UserConsent; }
    Task<> Prepare(Progress) override;
    void Tick(float) override;

private:
    using Question = void (IConsent::*)(IConsent::Done);
    Task<bool> Ask(Question question, float patience); // false if there is no answer, or an error
    bool HasVideos() const;
    void TellAnswer();

    static constexpr float ForThePlayer = 1e9f; // seconds; players may answer whenever they like
    Task<bool> _asking;
    Inject<IConsent> _service;
    Inject<ICurrentEpisode> _episode;
    Inject<IMediationConfiguration> _configuration;
    Inject<IFreeMoment> _moment;
};
