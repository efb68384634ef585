#pragma once
#include "Domains/Data/Configuration/Parsing/FeatureParsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"

// Brings the wheel with the episode that earns it, and again whenever a scene opens until it is claimed.
class SpinWheelService : public Service,
                         public SheetLoader<SpinWheelConfigurationParser>,
                         public IAppLaunchHandler,
                         public ILobbyLaunchHandler {
public:
    void Start() override;
    void TryHandleAppLaunch() override { ShowDueWheel(); }
    void TryHandleLobbyLaunch() override { ShowDueWheel(); }
    void ShowDueWheel();

private:
    void TakeConfiguration(SpinWheelConfiguration configuration, const IRemoteConfiguration*) override {
        _wheels->LoadConfiguration(std::move(configuration));
    }

    Inject<SpinWheelDataProvider> _wheels;
    Inject<IPopupManager> _popupManager;
};
