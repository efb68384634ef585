#pragma once
#include "Domains/Data/Player/IFireStoreService.h"

// The player at the start of this run.
struct SignedInPlayer {
    std::string PlayerId;
    std::string PlayerAdId;
    std::string Version;
    int64_t Now = 0;
    uint32_t Run = 0; // a random number for this run of the program
};

// Everything that changes only through playing. If it is the same as before, the game was only looked at.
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

// A moment at which a game was played. The numbers grow from moment to moment, also from run to run.
struct PlayedMoment {
    uint32_t Run = 0;
    uint32_t Number = 0;
    FIELDS(Run, Number)
    bool operator==(const PlayedMoment&) const = default;
};
PlayedMoment LastMoment(const GameState& game);
void AddMoment(GameState& game, uint32_t run, int64_t now);
void NoteUnplayedReward(GameState& game, int64_t now);

// The game on this device when the player started it or returned to it.
struct SessionStart {
    static constexpr const char* SavedAs = "sessionStart";
    PlayedMoment Moment;
    int64_t StateTime = 0, Now = 0; // UTC ms
    FIELDS(Moment, StateTime, Now)
};
// While this device needs an update to read the cloud's game, its own game counts as it was when the player first
// opened it in that time. Later progress must not replace what was played on the other device.
void KeepSessionStart(GameState& game, const SessionStart& session, CloudCopy::Answer answer);

struct ChosenState {
    GameState State;
    bool IsNewPlayer = false, IsFromCloud = false;
    std::optional<GameState> ReplacedGame;   // the game that lost, if the other one lacks what was played in it
    std::optional<std::string> UpgradedFrom; // the latest version before, if this one is higher
    std::string MismatchedPlayerId;          // whose game was on this device, if it was another player's
};

// Chooses between the game on this device and the one in the cloud, or begins a new one if there is none.
ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player);

// For an answer that arrives while the game runs: whether the cloud's copy should win at the next start, because it
// would have won at the start of the session, or because this game was only looked at since.
bool YieldsToCloud(const GameState& running, const CloudCopy& cloud, const SessionStart& session, int64_t now);

// The winner grants what was bought only in the other game, and counts as a continuation of it from now on.
void Replace(const GameState& loser, GameState& winner);

bool HasNewProgress(const GameState& game, const GameState& other); // `game` was played since the other one knew it
bool MayReplace(CloudCopy::Answer answer, const GameState& local);  // whether this game may be saved over the copy
