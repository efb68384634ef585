#pragma once
#include "Domains/Data/Player/IFireStoreService.h"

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
    std::optional<GameState> Loser;          // two devices were played apart, and this one had to give way
    std::optional<std::string> UpgradedFrom; // the latest version before, when this one is newer
    std::string MismatchedPlayerId;          // whom the file on this device belonged to, when that was somebody else
};

// The state to play on with: from this device or from the cloud, the newer one; a new player when there is none.
ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player);

// What the game on this device was when the player took the device up.
struct TakenUp {
    int64_t StateTime = 0, Now = 0; // UTC ms
};
// For an answer that comes while the game runs: true when the cloud's copy should have won when the player took this
// device up. It does so at the next start.
bool GivesWay(const GameState& running, const CloudCopy& cloud, const TakenUp& takenUp);

bool PlayedApart(const GameState& local, const CloudCopy& cloud); // since both had the same game last
bool MayReplace(const CloudCopy& cloud, const GameState& local);  // never what holds more than this game can know
