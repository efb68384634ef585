#pragma once
#include "Domains/Data/Networking/INetworkingService.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Startup/StartupProgressCoordinator.h"

// Runs everything between the splash and the first scene: the services' IStartupSteps, phase by phase. Only a step that
// the game can't do without can stop the start. All phases together wait ten seconds for servers, or two without a
// network. Content may load for three minutes, but the board doesn't need the pictures of offers, so each kind of offer
// gets only five seconds. The rest is loaded during the game.
class Startup : public Service {
public:
    std::optional<std::string> Destination; // for developers: begins in this scene instead of the player's
    Task<> StartGame(Ref<IStartupVisualReporter> visualReporter);

private:
    Task<> RunPhase(StartupPhase phase);
    Task<> AwaitNetwork();
    Task<bool> Begin(IStartupStep* step);   // false: the step has failed
    Task<bool> RunStep(IStartupStep* step); // false: the game goes on without this step
    Task<bool> EndsInTime(Task<bool> work, StartupPhase phase, bool isNeeded);
    float Patience(StartupPhase phase) const; // seconds
    Task<> TellPlayer(std::string message, std::function<bool()> isOver);

    std::optional<StartupProgressCoordinator> _progressCoordinator;
    float _waited = 0, _waitedForContent = 0; // seconds spent waiting
    struct {
        float Part;
        double Time; // real seconds
    } _advanced{};   // the running step's progress, and when it last grew
    Inject<INetworkingService> _networkingService;
    Inject<IPlayerDataLoader> _playerDataLoader;
    Inject<IPopupManager> _popupManager;
};
