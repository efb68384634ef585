#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "engine/scene/Canvas.h"

namespace {

// The banner's place at the foot of a scene: everything else moves up for it, and down again when the player buys
// freedom from ads. New players have no banners.
class NoAdsUiController : public Component {
    void Created() override {
        Listen(_noAds->OnNoAdsActiveChanged, [this](bool) { MakeRoom(); });
        MakeRoom();
    }
    void Destroyed() override {
        Screen::KeepFoot(0);
        _banners->HideBanners();
    }
    void MakeRoom() {
        bool hasBanners =
            _episode->IsDataReady() && _consent->CanRequestAds() && !_noAds->IsNoAdsActive() &&
            _episode->CurrentEpisodeId() > _configuration->MediationConfiguration().MinimumEpisodeInterstitial;
        Screen::KeepFoot(hasBanners ? GetObject().Size().Y : 0);
        if (hasBanners) _banners->ShowBanners();
    }
    Inject<IMediationBannerController> _banners;
    Inject<IConsentManager> _consent;
    Inject<INoAdsState> _noAds;
    Inject<ICurrentEpisode> _episode;
    Inject<IMediationConfiguration> _configuration;
};
COMPONENT(NoAdsUiController)

} // namespace
