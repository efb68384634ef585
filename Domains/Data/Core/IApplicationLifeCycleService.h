#pragma once

class IApplicationPauseHandler {
public:
    virtual void OnPauseChanged(bool pauseStatus) = 0;
};
class IApplicationFocusHandler {
public:
    virtual void OnFocusChanged(bool hasFocus) = 0;
};
class IApplicationQuitHandler {
public:
    virtual void OnQuitting() = 0;
};
class IReturnedFromBackgroundHandler {
public:
    virtual void OnReturnedFromBackground(float backgroundDuration) = 0; // seconds away
};
class IApplicationRestartHandler {
public:
    virtual void Restart() = 0;
};

// Tells pause, focus, quit and the return after at least half a second away to everybody who registered, in the order
// of registration. A handler that fails keeps no other from running: the save is among them.
class IApplicationLifeCycleService {
public:
    virtual ~IApplicationLifeCycleService() = default;
    virtual bool IsInBackground() const = 0;
    virtual void RegisterHandler(Owner* handler) = 0; // under every handler interface it has
    virtual void UnregisterHandler(Owner* handler) = 0;
    virtual void SetMaxBackgroundTime(int configurationMaxBackgroundTimeSeconds) = 0;
    virtual void RestartGame() = 0; // with what is saved: everything but the restart handlers falls silent
};

// What the window tells the game.
class IApplicationNotifications {
public:
    virtual ~IApplicationNotifications() = default;
    virtual void ApplicationPause(bool pauseStatus) = 0;
    virtual void ApplicationFocus(bool hasFocus) = 0;
    virtual void ApplicationQuit() = 0;
};
