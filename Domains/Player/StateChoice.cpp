#include "Domains/Player/StateChoice.h"
#include "Domains/Data/Player/SavedPart.h"

using enum CloudCopy::Answer;

PlayerProgress ProgressOf(const GameState& state) {
    auto& history = state.PlayerHistory;
    PlayerProgress progress{.Spent = history.CurrencySpendHistory,
                            .Merges = history.MergeCount,
                            .TakenFromCases = history.GenerationsCount,
                            .Episode = state.TasksSaveData.CurrentEpisodeId,
                            .CompletedTasks = state.TasksSaveData.CompletedTasks,
                            .Gifts = state.GiftsSavedData.UnclaimedGifts,
                            .Sketchbook = state.SketchBookSaveData,
                            .Purchases = state.StoreSaveData.StorePurchaseHistory.PurchasedProducts.size()};
    for (auto& [currency, amount] : state.UserBalance.CurrenciesBalance)
        if (currency != CurrencyType::Energy) progress.Balances[currency] = amount; // energy refills without playing
    for (auto& [id, book] : progress.Sketchbook.SketchBookStatusesByBookIds)
        book.PageRewards.clear(); // drawn as soon as players look at a page
    return progress;
}

template <class Record> static std::optional<Record> PartOf(const GameState& game) {
    auto saved = game.Parts.find(Record::SavedAs);
    if (saved == game.Parts.end()) return {};
    Record record;
    FromJson(saved->second, record);
    return record;
}

// The runs of the program in which a game was played, the latest last, each with its last moment. The runs of a game
// that this one has replaced come before the latest.
struct PlayedRuns {
    static constexpr const char* SavedAs = "course"; // its name in GameState::Parts
    static constexpr size_t Longest = 100;
    std::vector<PlayedMoment> Runs;
    int64_t Time = 0; // the game's UpdateTimeUtc when this was saved
    FIELDS(Runs, Time)
};

static uint32_t NextNumber(const PlayedRuns& played) {
    return played.Runs.empty() ? 1 : std::ranges::max(played.Runs, {}, &PlayedMoment::Number).Number + 1;
}

static PlayedRuns PlayedRunsOf(const GameState& game) {
    auto played = PartOf<PlayedRuns>(game).value_or(PlayedRuns());
    bool wasPlayedByOldVersion = played.Time != game.UpdateTimeUtc; // old versions only save a new UpdateTimeUtc
    if (played.Runs.empty() || wasPlayedByOldVersion)
        played.Runs.push_back({uint32_t(game.UpdateTimeUtc), NextNumber(played)});
    return played;
}

static void SetPlayedRuns(GameState& game, PlayedRuns played) {
    auto& runs = played.Runs;
    if (runs.size() > PlayedRuns::Longest) runs.erase(runs.begin(), runs.end() - PlayedRuns::Longest);
    played.Time = game.UpdateTimeUtc;
    SetPart(game.Parts, played);
}

PlayedMoment LastMoment(const GameState& game) { return PlayedRunsOf(game).Runs.back(); }

void AddMoment(GameState& game, uint32_t run, int64_t now) {
    auto played = PlayedRunsOf(game);
    auto& runs = played.Runs;
    auto number = NextNumber(played);
    if (runs.back().Run != run) runs.push_back({run});
    runs.back().Number = number;
    game.UpdateTimeUtc = now;
    SetPlayedRuns(game, std::move(played));
}

static bool Holds(const PlayedRuns& played, const PlayedMoment& moment) {
    return std::ranges::any_of(played.Runs,
                               [&](auto& last) { return last.Run == moment.Run && last.Number >= moment.Number; });
}

// When players last got something in this game without playing, for example from the wheel.
struct UnplayedReward {
    static constexpr const char* SavedAs = "unplayedReward";
    int64_t Time = 0; // UTC ms
    FIELDS(Time)
};

static int64_t LastRewardTime(const GameState& game) {
    return PartOf<UnplayedReward>(game).value_or(UnplayedReward()).Time;
}

// The time always grows. So of two equal games, the only one that got something has the later time, even if its clock
// is behind.
void NoteUnplayedReward(GameState& game, int64_t now) {
    SetPart(game.Parts, UnplayedReward{std::max(now, LastRewardTime(game) + 1)});
}

// ---- which game is newer

// | relation   | played since they were the same | newer game                              |
// |------------|---------------------------------|-----------------------------------------|
// | Same       | neither                         | the one with the latest daily present.  |
// |            |                                 | If both have it, the latest reward wins |
// | LocalAhead | this device's                   | this device's, whatever the clocks say  |
// | CloudAhead | the cloud's                     | the cloud's, whatever the clocks say    |
// | Apart      | both                            | the later one, each by its own clock    |
enum class Relation { Same, LocalAhead, CloudAhead, Apart };

// Whether a game had been at that moment before it came to the moment `last`. A full list has forgotten the oldest
// runs, but their numbers are lower than all others.
static bool WasAt(const PlayedRuns& played, const PlayedMoment& last, const PlayedMoment& moment) {
    bool isForgotten = played.Runs.size() == PlayedRuns::Longest && last.Number > moment.Number &&
                       std::ranges::all_of(played.Runs, [&](auto& run) { return run.Number > moment.Number; });
    return last == moment || isForgotten || Holds(played, moment);
}

// `moment` is the last one of the local game, or an earlier one to compare the game as it was then.
static Relation RelationOf(const GameState& local, const PlayedMoment& moment, const GameState& cloud) {
    auto here = PlayedRunsOf(local), there = PlayedRunsOf(cloud);
    auto& cloudMoment = there.Runs.back();
    bool cloudKnowsLocal = WasAt(there, cloudMoment, moment);
    if (WasAt(here, moment, cloudMoment)) return cloudKnowsLocal ? Relation::Same : Relation::LocalAhead;
    return cloudKnowsLocal ? Relation::CloudAhead : Relation::Apart;
}

// A time in the future comes from a wrong clock, and counts as earlier than any other.
static bool IsLater(int64_t time, int64_t other, int64_t now) {
    return std::pair(time <= now, time) > std::pair(other <= now, other);
}

// For games that are the same except for what players get without playing. The daily present comes first: without the
// latest one, the calendar would offer it again, or begin anew.
static bool HasLaterReward(const GameState& game, const GameState& other, int64_t now) {
    auto daily = game.CalendarSaveData.LastCollectedTimestamp;
    auto otherDaily = other.CalendarSaveData.LastCollectedTimestamp;
    return daily == otherDaily ? LastRewardTime(game) > LastRewardTime(other) : IsLater(daily, otherDaily, now);
}

// Compares the local game as it was at `start`.
static bool IsCloudNewer(const GameState& cloud, const GameState& local, const SessionStart& start, int64_t now) {
    auto relation = RelationOf(local, start.Moment, cloud);
    if (relation == Relation::Same && start.Moment == LastMoment(local)) return HasLaterReward(cloud, local, now);
    return relation == Relation::CloudAhead ||
           (relation == Relation::Apart && IsLater(cloud.UpdateTimeUtc, start.StateTime, now));
}

bool HasNewProgress(const GameState& game, const GameState& other) {
    return !Holds(PlayedRunsOf(other), LastMoment(game));
}

// ---- a device that needs an update

void KeepSessionStart(GameState& game, const SessionStart& session, CloudCopy::Answer answer) {
    bool isKept = game.Parts.contains(SessionStart::SavedAs);
    if (answer == Newer && !isKept) SetPart(game.Parts, session);
    if (answer != Newer && answer != Failed) game.Parts.erase(SessionStart::SavedAs);
}

// ---- what the cloud's answer allows

static bool MayHoldBetter(const CloudCopy& cloud) { return cloud.Kind != None && cloud.Kind != Damaged; }

bool MayReplace(CloudCopy::Answer answer, const GameState& local) {
    return !local.YieldsToCloud && answer != Newer && answer != Failed;
}

bool YieldsToCloud(const GameState& running, const CloudCopy& cloud, const SessionStart& session, int64_t now) {
    if (running.YieldsToCloud) return MayHoldBetter(cloud);
    if (cloud.Kind != Copy) return false;
    if (auto kept = PartOf<SessionStart>(running)) return IsCloudNewer(cloud.State, running, *kept, now);
    auto cloudTime = cloud.State.UpdateTimeUtc;
    bool areBothPlayedNow = LastMoment(running) != session.Moment && cloudTime >= session.Now && cloudTime <= now;
    return !areBothPlayedNow && IsCloudNewer(cloud.State, running, session, now);
}

// ---- choosing

void Replace(const GameState& loser, GameState& winner) {
    auto played = PlayedRunsOf(winner), lost = PlayedRunsOf(loser);
    std::erase_if(lost.Runs, [&](auto& moment) { return Holds(played, moment); });
    played.Runs.insert(played.Runs.end() - 1, lost.Runs.begin(), lost.Runs.end());
    SetPlayedRuns(winner, std::move(played));

    auto& store = winner.StoreSaveData;
    auto isKnown = [&](auto& id) {
        return store.StorePurchaseHistory.KnowsTransaction(id) ||
               std::ranges::count(store.OwedPurchases, id, &StorePurchasedProduct::TransactionId);
    };
    for (auto* paid : {&loser.StoreSaveData.StorePurchaseHistory.PurchasedProducts, &loser.StoreSaveData.OwedPurchases})
        for (auto& product : *paid)
            if (!isKnown(product.TransactionId)) store.OwedPurchases.push_back(product);
    for (auto& choice : loser.StoreSaveData.PendingPurchases) store.KeepChoice(choice); // its payment may arrive here
}

static GameState NewPlayer(const SignedInPlayer& player) {
    GameState state;
    state.PlayerId = player.PlayerId;
    state.PlayerAdId = player.PlayerAdId;
    AddMoment(state, player.Run, player.Now);
    state.PlayerHistory.MarkFirstLogin(player.Now);
    return state;
}

static ChosenState ChooseBetween(GameState local, GameState cloud, int64_t now) {
    auto start = PartOf<SessionStart>(local).value_or(SessionStart{LastMoment(local), local.UpdateTimeUtc});
    bool cloudWins = local.YieldsToCloud || IsCloudNewer(cloud, local, start, now);
    auto& winner = cloudWins ? cloud : local;
    auto& loser = cloudWins ? local : cloud;
    bool losesProgress = HasNewProgress(loser, winner);
    Replace(loser, winner);
    ChosenState chosen{.State = std::move(winner), .IsFromCloud = cloudWins};
    if (losesProgress) chosen.ReplacedGame = std::move(loser);
    return chosen;
}

static void NoteLogin(ChosenState& chosen, const SignedInPlayer& player) {
    auto& state = chosen.State;
    auto& history = state.PlayerHistory;
    if (!player.PlayerId.empty()) state.PlayerId = player.PlayerId;
    if (state.PlayerAdId.empty()) state.PlayerAdId = player.PlayerAdId;
    if (history.IsUpgradingToVersion(player.Version)) {
        chosen.UpgradedFrom = history.GetLatestVersion();
        history.AddVersionMigrationData(player.Version, history.CurrentEpisodeId);
    }
    history.UpdateVersion(player.Version);
    history.UpdateLoginTime(player.Now);
}

ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player) {
    auto localId = local ? local->PlayerId : "";
    bool hasCopy = cloud.Kind == Copy;
    ChosenState chosen;
    if (local && hasCopy) chosen = ChooseBetween(std::move(*local), std::move(cloud.State), player.Now);
    else if (local) chosen.State = std::move(*local);
    else if (hasCopy) chosen = {.State = std::move(cloud.State), .IsFromCloud = true};
    else {
        chosen = {.State = NewPlayer(player), .IsNewPlayer = true};
        chosen.State.YieldsToCloud = true; // until the cloud says that it has no game
    }
    chosen.State.YieldsToCloud &= MayHoldBetter(cloud);
    if (!localId.empty() && !player.PlayerId.empty() && localId != player.PlayerId) chosen.MismatchedPlayerId = localId;
    NoteLogin(chosen, player);
    return chosen;
}
