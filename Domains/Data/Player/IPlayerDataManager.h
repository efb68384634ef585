#pragma once
#include "Domains/Data/Player/PlayerHistory.h"

class IPlayerDataLoader {
public:
    virtual ~IPlayerDataLoader() = default;
    virtual void SetPlayerId(const std::string& playerId) = 0; // who signed in; before the load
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
    virtual const std::string& PlayerId() const = 0;
    virtual const std::string& PlayerAdId() const = 0;
};

// The facts of the player's whole life in the game. Before the load they are those of a new player, and changes made
// then are forgotten.
class IPlayerBehavior {
public:
    virtual ~IPlayerBehavior() = default;
    virtual PlayerHistory& History() = 0;
};
