#pragma once
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"

// Brings the wheel with the episode that earns it, and again whenever a scene opens until it is claimed. Between the
// wheels it tells how far the next one is.
class SpinWheelService : public Service,
                         public SheetLoader<SpinWheelConfigurationParser>,
                         public IAppLaunchHandler,
                         public ILobbyLaunchHandler {
public:
    void Start() override;
    void TryHandleAppLaunch() override { BringDueWheel(Interruption::Disturbs); }
    void TryHandleLobbyLaunch() override { BringDueWheel(Interruption::Disturbs); }
    void ShowDueWheel();

private:
    void TakeConfiguration(SpinWheelConfiguration configuration, const IRemoteConfiguration*) override {
        _wheels->LoadConfiguration(std::move(configuration));
    }
    void OnEpisodeStarted(int32_t episode);
    bool CanShowWheel() const;
    void BringDueWheel(Interruption what);
    Task<> AwaitMoment(Interruption what);
    void TellTheWay(bool isAlert);
    Task<> TellTheWayLater();

    Task<> _coming; // the wheel
    Task<> _telling;
    Inject<SpinWheelDataProvider> _wheels;
    Inject<ICurrentEpisode> _episode;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<ISceneDataProvider> _sceneDataProvider;
};
