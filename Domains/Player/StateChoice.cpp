#include "Domains/Player/StateChoice.h"

using enum CloudCopy::Answer;

static bool CloudWins(const std::optional<GameState>& local, const CloudCopy& cloud) {
    if (cloud.Kind != Copy) return false;
    if (!local || local->GivesWay) return true;
    return cloud.State.UpdateTimeUtc > 0 && cloud.State.UpdateTimeUtc >= local->UpdateTimeUtc;
}

bool PlayedApart(const GameState& local, const CloudCopy& cloud) {
    auto here = local.UpdateTimeUtc, there = cloud.State.UpdateTimeUtc;
    if (cloud.Kind != Copy) return false;
    return local.GivesWay || (here != there && here != cloud.AgreedTime && there != cloud.AgreedTime);
}

bool MayReplace(const CloudCopy& cloud, const GameState& local) {
    return !local.GivesWay && cloud.Kind != Newer && cloud.Kind != Failed;
}

bool GivesWay(const GameState& running, const CloudCopy& cloud, const TakenUp& takenUp) {
    if (cloud.Kind != Copy) return running.GivesWay && cloud.Kind != None;
    auto there = cloud.State.UpdateTimeUtc;
    return running.GivesWay || (there > takenUp.StateTime && there < takenUp.Now);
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
        chosen.State.GivesWay &= cloud.Kind != None;
    } else {
        chosen.IsNewPlayer = true;
        chosen.State = NewPlayer(player);
        chosen.State.GivesWay = cloud.Kind != None; // it was begun without knowing better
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
