#pragma once
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "platform/ads/IConsent.h"

// Nobody is asked about ads before there is something to be had for a video: the start only finds an old answer. Until
// there is one, nothing of the ads is begun.
class ConsentManager : public Service, public IConsentManager, public IStartupStep {
public:
    bool CanRequestAds() const override { return _service->CanRequestAds(); }
    bool DidConsent() const override;
    Task<bool> GetUserConsent() override;
    Task<> AskAgain(); // the player may change his mind; until he does his old answer holds
    StartupPhase Phase() const override { return StartupPhase::UserConsent; }
    Task<> Prepare(Progress) override;
    void Tick(float) override;

private:
    using Question = void (IConsent::*)(IConsent::Done);
    Task<bool> Ask(Question question, float patience); // false: no answer, or a fault
    bool HasVideos() const;
    void TellAnswer();

    static constexpr float ForThePlayer = 600; // seconds
    Task<bool> _asking;
    Inject<IConsent> _service;
    Inject<ICurrentEpisode> _episode;
    Inject<IMediationConfiguration> _configuration;
    Inject<IFreeMoment> _moment;
};
