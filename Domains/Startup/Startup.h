#pragma once
#include "Domains/Data/Networking/INetworkingService.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Startup/StartupProgressCoordinator.h"

// Everything between the first picture and the first scene: asks the services, phase by phase, for what they offer as
// IStartupStep. Only a step that the game cannot do without holds it up; a server gets a few seconds, all phases
// together, and without a network two. Content gets three minutes while it comes; what is still missing then comes
// during the game.
class Startup : public Service {
public:
    std::optional<std::string> Destination; // a scene for developers, in place of where the player would begin
    Task<> StartGame(Ref<IStartupVisualReporter> visualReporter);

private:
    Task<> RunPhase(StartupPhase phase);
    Task<bool> AwaitNetwork();
    Task<> Begin(IStartupStep* step);
    Task<bool> RunStep(IStartupStep* step); // false: the game goes on without it
    Task<bool> EndsInTime(Task<> work, StartupPhase phase, bool isNeeded);
    float Patience(StartupPhase phase) const; // seconds
    Task<> TellPlayer(std::string message, std::function<bool()> isOver);

    std::optional<StartupProgressCoordinator> _progressCoordinator;
    float _waited = 0, _waitedForContent = 0; // seconds, for servers
    struct {
        float Part;
        double Time; // real seconds
    } _advanced{};   // how far the running step is, and since when
    Inject<INetworkingService> _networkingService;
    Inject<IPopupManager> _popupManager;
};
