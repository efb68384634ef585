#include "Domains/Player/StateChoice.h"

static bool CloudWins(const std::optional<GameState>& local, const CloudCopy& cloud) {
    if (cloud.Kind != CloudCopy::Answer::Copy) return false;
    return !local || (cloud.State.UpdateTimeUtc > 0 && cloud.State.UpdateTimeUtc >= local->UpdateTimeUtc);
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
    chosen.UpdatesCloud = cloud.Kind != CloudCopy::Answer::Failed;
    bool differs = local && !local->PlayerId.empty() && !player.PlayerId.empty() && local->PlayerId != player.PlayerId;
    if (differs) chosen.MismatchedPlayerId = local->PlayerId;

    if (CloudWins(local, cloud)) chosen.State = std::move(cloud.State);
    else if (local) chosen.State = std::move(*local);
    else {
        chosen.IsNewPlayer = true;
        chosen.State = NewPlayer(player);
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
