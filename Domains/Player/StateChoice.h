#pragma once
#include "Domains/Data/Player/IFireStoreService.h"

// Who plays, with which version, and when.
struct SignedInPlayer {
    std::string PlayerId;
    std::string PlayerAdId;
    std::string Version;
    int64_t Now = 0;
};

// What only playing changes, neither time nor a look at the game. Without new ones a game is no newer than before.
struct Deeds {
    std::map<CurrencyType, uint32_t> Balances, Spent;
    uint32_t Merges = 0, TakenFromCases = 0;
    int32_t Episode = 0;
    std::set<int32_t> CompletedTasks;
    Stack<int32_t> Gifts;
    SketchBookSaveData Sketchbook;
    size_t Purchases = 0;
    bool operator==(const Deeds&) const = default;
};
Deeds DeedsOf(const GameState& state);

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
// device up, or when he only looked at it since. It does so at the next start.
bool GivesWay(const GameState& running, const CloudCopy& cloud, const TakenUp& takenUp);

bool HasNews(const CloudCopy& cloud, const GameState& local);    // something was played that this device never had
bool MayReplace(const CloudCopy& cloud, const GameState& local); // never what holds more than this game can know
