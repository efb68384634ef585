#include "Domains/Mediation/ConsentManager.h"
#include "Domains/Mediation/MediationManager.h"
#include "Domains/Mediation/Views/AdViews.h"

static Task<> SetUp(MediationManager& ads) {
    ads.TrySetupAds();
    return {};
}
static Task<> ShowAdOnLaunch(MediationManager& ads) { return ads.ShowAdOnLaunch(); }

void AddMediation(Services& services) {
    services.Add<LocalConsent, IConsent>();
    services.Add<ConsentManager, IConsentManager, IStartupStep>();
    services.Add<LocalAds, IAds>();
    services.Add<MaxMediationManager>();
    services.Add<MediationManager, IMediationManager, IMediationBannerController, IPlayersAds>();
    services.Add<MediationStartupStep, IStartupStep>(StartupPhase::AddressablesDownload, SetUp);
    services.Add<MediationStartupStep, IStartupStep>(StartupPhase::SceneTransition, ShowAdOnLaunch);
    services.Add<AdViews>();
}
