#pragma once

// A feature that greets the player when the board opens, like offers, the daily challenge and the spin wheel. They are
// called in the order of the services. Popups that can't open at once wait for their turn.
class IAppLaunchHandler {
public:
    virtual ~IAppLaunchHandler() = default;
    virtual void TryHandleAppLaunch() = 0;
};

// A feature that greets the player when the studio opens.
class ILobbyLaunchHandler {
public:
    virtual ~ILobbyLaunchHandler() = default;
    virtual void TryHandleLobbyLaunch() = 0;
};
