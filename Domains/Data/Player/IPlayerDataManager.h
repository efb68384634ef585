#pragma once
#include "Domains/Data/Player/PlayerHistory.h"

class IPlayerDataLoader {
public:
    virtual ~IPlayerDataLoader() = default;
    virtual void SetPlayerId(const std::string& playerId) = 0; // called once the player has signed in
    virtual void SetPlayerGoogleAdId(const std::string& playerAdId) = 0;
    virtual Task<> LoadPlayerGameState() = 0; // throws if the saved game can't be opened
    // Takes the time of Clocks::UncorrectedNow(), because a time server may answer during the start.
    virtual void SetGameLoadStartTimestamp(int64_t ms) = 0;
    virtual void TryReportGameLoadingTime() = 0; // once, when the first scene has appeared
};

class IPlayerDataManager {
public:
    virtual ~IPlayerDataManager() = default;
    virtual bool IsFirstSession() const = 0; // whether the player is new in this run of the game
};

// Whether this game has everything that the player bought and chose on other devices. That comes with the cloud's copy.
class ICloudGame {
public:
    virtual ~ICloudGame() = default;
    Event<> CloudMerged;                    // fires if the cloud only answers while the game runs
    virtual bool IsCloudMerged() const = 0; // false while the copy isn't known, or if this version can't read it
};

class IPlayerIdentify {
public:
    virtual ~IPlayerIdentify() = default;
    Event<> Identified; // fires when the player gets an id. On a new device, that may be long after the start
    virtual const std::string& PlayerId() const = 0; // empty until then
    virtual const std::string& PlayerAdId() const = 0;
};

// The player's history since the first start. Before loading it is that of a new player, and changes are lost.
class IPlayerBehavior {
public:
    virtual ~IPlayerBehavior() = default;
    virtual PlayerHistory& History() = 0;
};
