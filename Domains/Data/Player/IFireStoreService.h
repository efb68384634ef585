#pragma once
#include "Domains/Data/Player/GameState.h"

// What the cloud holds of this player. Only None means that there is nothing.
struct CloudCopy {
    enum class Answer { Copy, None, Damaged, Newer /* from a game that knows more than this one */, Failed };
    Answer Kind = Answer::None;
    GameState State;
};

// The player's game in the cloud. Whoever saves there has asked first what it holds.
class IFireStoreService {
public:
    virtual ~IFireStoreService() = default;
    Event<> AnotherDeviceSaved;         // since then nothing was sent: ask again
    virtual float Patience() const = 0; // seconds that the start may still wait for it
    virtual Task<CloudCopy> LoadUserData() = 0;
    virtual void SaveUserState(const GameState& state) = 0; // goes on by itself; of several the newest arrives last
    virtual Task<bool> DeleteUserData() = 0;                // false: no answer, it may still be there
};
