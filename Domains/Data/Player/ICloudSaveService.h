#pragma once
#include "Domains/Data/Player/GameState.h"

// Three answers: an unreadable copy is not an absent one, or the next upload would destroy it.
struct CloudCopy {
    enum class Answer { Copy, None, Failed };
    Answer Kind = Answer::None;
    GameState State;
};

class ICloudSaveService {
public:
    virtual ~ICloudSaveService() = default;
    virtual Task<CloudCopy> LoadUserState(std::string playerId) = 0;
    virtual void SaveUserState(const GameState& state) = 0; // goes on by itself; of several the newest arrives last
    virtual void DeleteUserState(const std::string& playerId) = 0;
};
