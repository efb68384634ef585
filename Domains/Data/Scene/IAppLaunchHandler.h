#pragma once

// Features that greet the player when the board opens: offers, the daily challenge, the spin wheel. They are asked in
// the order of the services, and a popup that cannot show at once waits for its turn.
class IAppLaunchHandler {
public:
    virtual ~IAppLaunchHandler() = default;
    virtual void TryHandleAppLaunch() = 0;
};

// The same for the studio.
class ILobbyLaunchHandler {
public:
    virtual ~ILobbyLaunchHandler() = default;
    virtual void TryHandleLobbyLaunch() = 0;
};
