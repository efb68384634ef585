#include "Domains/Player/StateChoice.h"

using enum CloudCopy::Answer;

Deeds DeedsOf(const GameState& state) {
    auto& history = state.PlayerHistory;
    Deeds deeds{.Spent = history.CurrencySpendHistory,
                .Merges = history.MergeCount,
                .TakenFromCases = history.GenerationsCount,
                .Episode = state.TasksSaveData.CurrentEpisodeId,
                .CompletedTasks = state.TasksSaveData.CompletedTasks,
                .Gifts = state.GiftsSavedData.UnclaimedGifts,
                .Sketchbook = state.SketchBookSaveData,
                .Purchases = state.StoreSaveData.StorePurchaseHistory.PurchasedProducts.size()};
    for (auto& [currency, amount] : state.UserBalance.CurrenciesBalance)
        if (currency != CurrencyType::Energy) deeds.Balances[currency] = amount; // that one comes by itself
    return deeds;
}

bool HasNews(const CloudCopy& cloud, const GameState& local) {
    auto there = cloud.State.UpdateTimeUtc;
    return cloud.Kind == Copy && there != local.UpdateTimeUtc && there != cloud.AgreedTime;
}

// What only one side went on from wins, whatever the clocks said.
static bool CloudWins(const std::optional<GameState>& local, const CloudCopy& cloud) {
    if (cloud.Kind != Copy) return false;
    if (!local || local->GivesWay) return true;
    bool isAsAgreed = local->UpdateTimeUtc == cloud.AgreedTime;
    return HasNews(cloud, *local) && (isAsAgreed || cloud.State.UpdateTimeUtc > local->UpdateTimeUtc);
}

static bool PlayedApart(const GameState& local, const CloudCopy& cloud) {
    if (cloud.Kind != Copy) return false;
    return local.GivesWay || (local.UpdateTimeUtc != cloud.AgreedTime && HasNews(cloud, local));
}

static bool MayHoldBetter(const CloudCopy& cloud) { return cloud.Kind != None && cloud.Kind != Damaged; }

bool MayReplace(const CloudCopy& cloud, const GameState& local) {
    return !local.GivesWay && cloud.Kind != Newer && cloud.Kind != Failed;
}

bool GivesWay(const GameState& running, const CloudCopy& cloud, const TakenUp& takenUp) {
    if (cloud.Kind != Copy) return running.GivesWay && MayHoldBetter(cloud);
    auto there = cloud.State.UpdateTimeUtc;
    bool wasPlayed = running.UpdateTimeUtc != takenUp.StateTime;
    bool wentOnAlone = takenUp.StateTime == cloud.AgreedTime; // whatever the clocks say
    bool isNewer = HasNews(cloud, running) && (wentOnAlone || there > takenUp.StateTime);
    return running.GivesWay || (isNewer && (there < takenUp.Now || !wasPlayed));
}

static GameState NewPlayer(const SignedInPlayer& player) {
    GameState state;
    state.PlayerId = player.PlayerId;
    state.PlayerAdId = player.PlayerAdId;
    state.UpdateTimeUtc = player.Now;
    state.PlayerHistory.MarkFirstLogin(player.Now);
    return state;
}

ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player) {
    ChosenState chosen;
    bool differs = local && !local->PlayerId.empty() && !player.PlayerId.empty() && local->PlayerId != player.PlayerId;
    if (differs) chosen.MismatchedPlayerId = local->PlayerId;

    bool apart = local && PlayedApart(*local, cloud);
    if (CloudWins(local, cloud)) {
        if (apart) chosen.Loser = std::move(local);
        chosen.State = std::move(cloud.State);
    } else if (local) {
        if (apart) chosen.Loser = std::move(cloud.State);
        chosen.State = std::move(*local);
        chosen.State.GivesWay &= MayHoldBetter(cloud);
    } else {
        chosen.IsNewPlayer = true;
        chosen.State = NewPlayer(player);
        chosen.State.GivesWay = MayHoldBetter(cloud); // it was begun without knowing better
    }
    auto& state = chosen.State;
    // Or a clock that was ahead once would always win. Not while the cloud couldn't hear of it: it knows the game by that
    // time.
    if (cloud.Kind != Failed) state.UpdateTimeUtc = std::min(state.UpdateTimeUtc, player.Now);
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
