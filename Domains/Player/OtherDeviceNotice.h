#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Player/PlayerDataManager.h"

// Players who have played on another device since are told so, and the game restarts with what they played there.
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
