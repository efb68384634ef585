#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Mediation/IPlayersAds.h"
#include "Domains/Data/Store/INoAdsState.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"

namespace {

// On popups that use the whole screen. While such a popup is open, there is no banner, and the popup takes its place,
// too.
class WholeScreen : public Component {
public:
    static inline Event<bool> OnChanged;
    void Created() override { Listen(Screen::Changed, &WholeScreen::Fit); }
    void Enabled() override {
        static SharedLocks alone([](bool isAlone) { OnChanged(isAlone); });
        _isAlone = alone.Hold();
        Fit();
    }
    void Disabled() override { _isAlone.reset(); }

private:
    void Fit() {
        auto& canvas = *GetObject().Parent();
        float foot = canvas.Area().Y - canvas.ToLocal({0, Screen::Shown().Shown().Y}).Y;
        GetObject().SetSize(canvas.Size() + Vec2(0, foot));
        GetObject().SetPosition({0, -foot / 2});
    }
    SharedLock _isAlone;
};
COMPONENT(WholeScreen)

// The banner's place at the foot of a scene. The scene makes room while the player can see banners.
class NoAdsUiController : public Component {
    void Created() override {
        Listen(_noAds->OnNoAdsActiveChanged, [this](bool) { MakeRoom(); });
        Listen(_consent->OnConsentGathered, &NoAdsUiController::MakeRoom);
        TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t) { MakeRoom(); });
        Listen(WholeScreen::OnChanged,
               [this](bool isCovered) { isCovered ? _banners->HideBanners() : _banners->ShowBanners(); });
        MakeRoom();
        _banners->ShowBanners();
    }
    void Destroyed() override {
        Screen::ReserveBottom(0);
        _banners->HideBanners();
    }
    void MakeRoom() {
        bool mayCome = _ads->SeesAds() && !_noAds->IsNoAdsActive();
        Screen::ReserveBottom(mayCome ? GetObject().Size().Y : 0);
        if (std::exchange(_hasRoom, mayCome) != mayCome) Pointer::LockBriefly(); // prices have moved
    }
    bool _hasRoom = false;
    Inject<IMediationBannerController> _banners;
    Inject<IPlayersAds> _ads;
    Inject<IConsentManager> _consent;
    Inject<INoAdsState> _noAds;
};
COMPONENT(NoAdsUiController)

} // namespace
