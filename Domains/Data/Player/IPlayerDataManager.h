#pragma once
#include "Domains/Data/Player/PlayerHistory.h"

class IPlayerDataLoader {
public:
    virtual ~IPlayerDataLoader() = default;
    virtual void SetPlayerId(const std::string& playerId) = 0; // once the player has signed in
    virtual void SetPlayerGoogleAdId(const std::string& playerAdId) = 0;
    virtual Task<> LoadPlayerGameState() = 0; // fails when the game cannot start with what was found
    virtual void SetGameLoadStartTimestamp(int64_t utcMs) = 0;
    virtual void TryReportGameLoadingTime() = 0; // once a run, when the first scene stands
};

class IPlayerDataManager {
public:
    virtual ~IPlayerDataManager() = default;
    virtual bool IsFirstSession() const = 0; // this run began as a new player
};

class IPlayerIdentify {
public:
    virtual ~IPlayerIdentify() = default;
    Event<> Identified;                              // on a new device, perhaps long after the start
    virtual const std::string& PlayerId() const = 0; // empty until then
    virtual const std::string& PlayerAdId() const = 0;
};

// The facts of the player's whole life in the game. Before the load they are those of a new player, and changes made
// then are forgotten.
class IPlayerBehavior {
public:
    virtual ~IPlayerBehavior() = default;
    virtual PlayerHistory& History() = 0;
};
