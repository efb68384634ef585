#include "Domains/Player/StateChoice.h"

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
        if (currency != CurrencyType::Energy) progress.Balances[currency] = amount; // that one comes by itself
    return progress;
}

// In which runs of the program a game was played, the latest last, with the last moment of each. Those of the games
// that gave way to it stand before its own.
struct PlayedRuns {
    static constexpr const char* SavedAs = "course"; // among the parts
    static constexpr size_t Longest = 100;
    std::vector<PlayedMoment> Runs;
    int64_t Time = 0; // the game's own then
    FIELDS(Runs, Time)
};

static PlayedRuns PlayedRunsOf(const GameState& game) {
    PlayedRuns played;
    auto saved = game.Parts.find(PlayedRuns::SavedAs);
    if (saved != game.Parts.end()) FromJson(saved->second, played);
    if (played.Runs.empty() ||
        played.Time != game.UpdateTimeUtc) // an older version has played, and noted the time alone
        played.Runs.push_back({uint32_t(game.UpdateTimeUtc), 1});
    return played;
}

static void SetPlayedRuns(GameState& game, PlayedRuns played) {
    auto& runs = played.Runs;
    if (runs.size() > PlayedRuns::Longest) runs.erase(runs.begin(), runs.end() - PlayedRuns::Longest);
    played.Time = game.UpdateTimeUtc;
    game.Parts[PlayedRuns::SavedAs] = ToJson(played);
}

PlayedMoment LastMoment(const GameState& game) { return PlayedRunsOf(game).Runs.back(); }

void AddMoment(GameState& game, uint32_t run, int64_t now) {
    auto played = PlayedRunsOf(game);
    auto& runs = played.Runs;
    if (runs.back().Run != run) runs.push_back({run});
    ++runs.back().Number;
    game.UpdateTimeUtc = now;
    SetPlayedRuns(game, std::move(played));
}

static bool Holds(const GameState& game, const PlayedMoment& moment) {
    return std::ranges::any_of(PlayedRunsOf(game).Runs,
                               [&](auto& last) { return last.Run == moment.Run && last.Number >= moment.Number; });
}

bool HasNewProgress(const CloudCopy& cloud, const GameState& local) {
    return cloud.Kind == Copy && !Holds(local, LastMoment(cloud.State));
}

// A time that lies ahead is a wrong clock's, and counts less than any other.
static bool IsLater(int64_t time, int64_t other, int64_t now) {
    return std::pair(time <= now, time) > std::pair(other <= now, other);
}

static bool CloudWins(const std::optional<GameState>& local, const CloudCopy& cloud, int64_t now) {
    if (cloud.Kind != Copy) return false;
    if (!local || local->YieldsToCloud) return true;
    return HasNewProgress(cloud, *local) &&
           (Holds(cloud.State, LastMoment(*local)) || IsLater(cloud.State.UpdateTimeUtc, local->UpdateTimeUtc, now));
}

static bool PlayedApart(const GameState& local, const CloudCopy& cloud) {
    return HasNewProgress(cloud, local) && !Holds(cloud.State, LastMoment(local));
}

static bool MayHoldBetter(const CloudCopy& cloud) { return cloud.Kind != None && cloud.Kind != Damaged; }

bool MayReplace(const CloudCopy& cloud, const GameState& local) {
    return !local.YieldsToCloud && cloud.Kind != Newer && cloud.Kind != Failed;
}

bool YieldsToCloud(const GameState& running, const CloudCopy& cloud, const SessionStart& sessionStart, int64_t now) {
    if (cloud.Kind != Copy) return running.YieldsToCloud && MayHoldBetter(cloud);
    auto there = cloud.State.UpdateTimeUtc;
    bool wasPlayed = LastMoment(running) != sessionStart.Moment;
    bool isNewer = HasNewProgress(cloud, running) &&
                   (Holds(cloud.State, sessionStart.Moment) || IsLater(there, sessionStart.StateTime, now));
    bool isPlayedNow = there >= sessionStart.Now && there <= now;
    return running.YieldsToCloud || (isNewer && !(wasPlayed && isPlayedNow));
}

void Replace(const GameState& loser, GameState& winner) {
    auto played = PlayedRunsOf(winner), lost = PlayedRunsOf(loser);
    std::erase_if(lost.Runs, [&](auto& moment) { return Holds(winner, moment); });
    played.Runs.insert(played.Runs.begin(), lost.Runs.begin(), lost.Runs.end());
    SetPlayedRuns(winner, std::move(played));

    auto& store = winner.StoreSaveData;
    auto isKnown = [&](auto& id) {
        return store.StorePurchaseHistory.KnowsTransaction(id) ||
               std::ranges::count(store.OwedPurchases, id, &StorePurchasedProduct::TransactionId);
    };
    for (auto* paid : {&loser.StoreSaveData.StorePurchaseHistory.PurchasedProducts, &loser.StoreSaveData.OwedPurchases})
        for (auto& product : *paid)
            if (!isKnown(product.TransactionId)) store.OwedPurchases.push_back(product);
}

// What players chose for a payment that is still on its way to this device.
static void KeepChoices(const StoreSaveData& from, StoreSaveData& to) {
    auto choices = from.LatePurchases;
    choices.push_back(from.PendingPurchase);
    for (auto& choice : choices)
        if (!choice.Rewards.empty() &&
            !std::ranges::count(to.LatePurchases, choice.ProductId, &PendingPurchase::ProductId))
            to.LatePurchases.push_back(choice);
}

static GameState NewPlayer(const SignedInPlayer& player) {
    GameState state;
    state.PlayerId = player.PlayerId;
    state.PlayerAdId = player.PlayerAdId;
    AddMoment(state, player.Run, player.Now);
    state.PlayerHistory.MarkFirstLogin(player.Now);
    return state;
}

ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player) {
    ChosenState chosen;
    bool differs = local && !local->PlayerId.empty() && !player.PlayerId.empty() && local->PlayerId != player.PlayerId;
    if (differs) chosen.MismatchedPlayerId = local->PlayerId;

    bool apart = local && PlayedApart(*local, cloud);
    bool cloudWins = CloudWins(local, cloud, player.Now);
    if (cloudWins || local) {
        auto other = cloudWins ? std::move(local) : std::optional(cloud.State);
        chosen.State = cloudWins ? std::move(cloud.State) : std::move(*local);
        if (other && cloud.Kind == Copy) Replace(*other, chosen.State);
        if (other && cloudWins) KeepChoices(other->StoreSaveData, chosen.State.StoreSaveData);
        if (apart) chosen.ReplacedGame = std::move(other);
        chosen.State.YieldsToCloud &= MayHoldBetter(cloud);
    } else {
        chosen.IsNewPlayer = true;
        chosen.State = NewPlayer(player);
        chosen.State.YieldsToCloud = MayHoldBetter(cloud); // it was begun without knowing better
    }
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
    return chosen;
}
