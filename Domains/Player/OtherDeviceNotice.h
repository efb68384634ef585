#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Player/PlayerDataManager.h"

// Tells players that they have played on another device since. The game restarts with what they played there, or asks
// for an update if it can't read that.
class OtherDeviceNotice : public Service {
public:
    void Start() override {
        Listen(_player->PlayedElsewhere, &OtherDeviceNotice::BeginAnew);
        Listen(_player->NeedsUpdate, &OtherDeviceNotice::AskForUpdate);
    }

private:
    Task<> BeginAnew() {
        co_await Tell("You played on another device. We go on from there.");
        _applicationLifeCycleService->RestartGame();
    }

    Task<> AskForUpdate() {
        // An hour, because players may leave the game for a moment again and again.
        static constexpr double Pause = 3600;
        if (Clocks::Now(Clock::Real) < _nextRequest) co_return;
        _nextRequest = Clocks::Now(Clock::Real) + Pause;
        co_await Tell("You played on a device with a newer version. Update this one to go on from there.");
    }

    Task<> Tell(std::string message) { // returns when the player has closed the message
        static constexpr auto Type = PopupType::GeneralError;
        // During the splash, the popup would close with it.
        while (_scene->CurrentScene() <= SceneType::SplashScreen) co_await NextFrame();
        _popupManager->PresentAbove(Type, std::make_shared<GenericPopupData>(message, "Welcome back"));
        while (_popupManager->IsPresentingPopupOfType(Type)) co_await NextFrame();
    }

    double _nextRequest = 0;
    Inject<PlayerDataManager> _player;
    Inject<IPopupManager> _popupManager;
    Inject<ISceneDataProvider> _scene;
    Inject<IApplicationLifeCycleService> _applicationLifeCycleService;
};
