#pragma once
#include "Domains/Data/Player/GameState.h"

// The cloud's answer when asked for the player's game. Only None means that it has no game.
struct CloudCopy {
    enum class Answer { Copy, None, Damaged, Newer /* saved by a newer version */, Failed };
    Answer Kind = Answer::None;
    GameState State;
};

// The player's game in the cloud. Load it before saving, or a newer game could be overwritten.
class IFireStoreService {
public:
    virtual ~IFireStoreService() = default;
    Event<> AnotherDeviceSaved;         // saving stops until the game is loaded again
    virtual float Patience() const = 0; // seconds that the start may still wait for the cloud
    virtual Task<CloudCopy> LoadUserData() = 0;
    // Sends the state in the background, within half a minute. Only the newest one has to arrive.
    virtual void SaveUserState(const GameState& state) = 0;
    virtual void Send() = 0;                 // sends the newest state at once
    virtual Task<bool> DeleteUserData() = 0; // false: no answer, so the game may still be there
};
