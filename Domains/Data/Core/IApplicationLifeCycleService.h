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
    // How many seconds the game was in the background.
    virtual void OnReturnedFromBackground(float backgroundDuration) = 0;
};
class IApplicationRestartHandler {
public:
    virtual void Restart() = 0;
};

// Calls the registered handlers on pause, focus, quit and on a return after at least half a second, in the order of
// their registration. If a handler fails, the others still run, because one of them saves the game.
class IApplicationLifeCycleService {
public:
    virtual ~IApplicationLifeCycleService() = default;
    virtual bool IsInBackground() const = 0;
    virtual void RegisterHandler(Owner* handler) = 0; // registers the object for every handler interface that it has
    virtual void UnregisterHandler(Owner* handler) = 0;
    virtual void SetMaxBackgroundTime(int configurationMaxBackgroundTimeSeconds) = 0;
    virtual void RestartGame() = 0; // continues with the saved game. From here on, only restart handlers are called
};

// The window calls these when its state changes.
class IApplicationNotifications {
public:
    virtual ~IApplicationNotifications() = default;
    virtual void ApplicationPause(bool pauseStatus) = 0;
    virtual void ApplicationFocus(bool hasFocus) = 0;
    virtual void ApplicationQuit() = 0;
};
