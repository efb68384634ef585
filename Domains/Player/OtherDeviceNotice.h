#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Player/PlayerDataManager.h"

// Whoever takes this device up after he has played on another one goes on from there, at once.
class OtherDeviceNotice : public Service {
public:
    void Start() override { Listen(_player->PlayedElsewhere, &OtherDeviceNotice::BeginAnew); }

private:
    Task<> BeginAnew() {
        static constexpr auto Type = PopupType::GeneralError;
        auto message =
            std::make_shared<GenericPopupData>("You played on another device. We go on from there.", "Welcome back");
        _popupManager->PresentAbove(Type, message);
        while (_popupManager->IsPresentingPopupOfType(Type)) co_await NextFrame();
        _applicationLifeCycleService->RestartGame();
    }

    Inject<PlayerDataManager> _player;
    Inject<IPopupManager> _popupManager;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
