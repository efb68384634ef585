#pragma once
#include "Domains/Data/Player/ICloudSaveService.h"

// Who plays, with which version, and when.
struct SignedInPlayer {
    std::string PlayerId;
    std::string PlayerAdId;
    std::string Version;
    int64_t Now = 0;
};

struct ChosenState {
    GameState State;
    bool IsNewPlayer = false;
    bool UpdatesCloud = true;                // false: there may be a copy that could not be read
    std::optional<std::string> UpgradedFrom; // the latest version before, when this one is newer
    std::string MismatchedPlayerId;          // whom the file on this device belonged to, when that was somebody else
};

// The state to play on with: from this device or from the cloud, the newer one; a new player when there is none.
ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player);
