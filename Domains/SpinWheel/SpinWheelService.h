#pragma once
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"

// Opens the wheel in the episode that earns it, and again in every scene until the player spins it. Between two wheels,
// it shows how many episodes are left.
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
    Task<> TellWhenFree(bool isAlert);
    void Tell(bool isAlert);

    GridItemPtr _described; // the item that is described below the board. None after an order was served
    Task<> _coming;         // waits for the moment to open the wheel
    Task<> _telling;        // waits for the moment to show the way to the next wheel
    Inject<SpinWheelDataProvider> _wheels;
    Inject<ICurrentEpisode> _episode;
    Inject<IGridDataProvider> _board;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<ISceneDataProvider> _sceneDataProvider;
};
