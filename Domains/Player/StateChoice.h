#pragma once
#include "Domains/Data/Player/IFireStoreService.h"

// Who plays, with which version, when, and in which run of the program.
struct SignedInPlayer {
    std::string PlayerId;
    std::string PlayerAdId;
    std::string Version;
    int64_t Now = 0;
    uint32_t Run = 0;
};

// What only playing changes, neither time nor a look at the game. Without new ones a game is no newer than before.
struct PlayerProgress {
    std::map<CurrencyType, uint32_t> Balances, Spent;
    uint32_t Merges = 0, TakenFromCases = 0;
    int32_t Episode = 0;
    std::set<int32_t> CompletedTasks;
    Stack<int32_t> Gifts;
    SketchBookSaveData Sketchbook;
    size_t Purchases = 0;
    bool operator==(const PlayerProgress&) const = default;
};
PlayerProgress ProgressOf(const GameState& state);

// The last moment at which a game was played: in which run of the program, and which moment of that.
struct PlayedMoment {
    uint32_t Run = 0;
    uint32_t Number = 0;
    FIELDS(Run, Number)
    bool operator==(const PlayedMoment&) const = default;
};
PlayedMoment LastMoment(const GameState& game);
void AddMoment(GameState& game, uint32_t run, int64_t now);

struct ChosenState {
    GameState State;
    bool IsNewPlayer = false;
    std::optional<GameState> ReplacedGame;   // two devices were played apart, and this one had to give way
    std::optional<std::string> UpgradedFrom; // the latest version before, when this one is newer
    std::string MismatchedPlayerId;          // whom the file on this device belonged to, when that was somebody else
};

// The state to play on with, a new player when there is none. A game that went on from the other one wins, whatever the
// clocks say. When both went on, the one with the later time does, each by the clock of its device.
ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player);

// What the game on this device was when the player took the device up.
struct SessionStart {
    PlayedMoment Moment;
    int64_t StateTime = 0, Now = 0; // UTC ms
};
// For an answer that comes while the game runs: true when the cloud's copy should have won when the player took this
// device up, or when he only looked at it since. It does so at the next start.
bool YieldsToCloud(const GameState& running, const CloudCopy& cloud, const SessionStart& sessionStart, int64_t now);

// The winner owes the player all that he paid for in the other one, and wins against that from now on.
void Replace(const GameState& loser, GameState& winner);

bool HasNewProgress(const CloudCopy& cloud, const GameState& local); // something was played that this game doesn't hold
bool MayReplace(const CloudCopy& cloud, const GameState& local);     // never what holds more than this game can know
