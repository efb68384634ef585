#include "Domains/Data/Player/GameState.h"
#include "Domains/Data/Core/TimeUtils.h"

void GameState::ResetUser() {
    GameState fresh;
    fresh.PlayerId = std::move(PlayerId);
    fresh.PlayerAdId = std::move(PlayerAdId);
    fresh.StoreSaveData = std::move(StoreSaveData);
    fresh.UserBalance = std::move(UserBalance);
    fresh.DailyChallengeSaveData = std::move(DailyChallengeSaveData);
    fresh.UpdateTimeUtc = TimeUtils::GetCurrentUtcTimestampMillis();
    fresh.PlayerHistory.MarkFirstLogin(fresh.UpdateTimeUtc);
    *this = std::move(fresh);
}
