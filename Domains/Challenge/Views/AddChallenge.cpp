#include "Domains/Challenge/ChallengeHub.h"
#include "Domains/Challenge/DailyChallengeService.h"

void AddChallenge(Services& services) {
    services.Add<DailyChallengeDataProvider, IDailyChallengeDataProvider, ISavedDataLoader<DailyChallengeSaveData>>();
    services.Add<DailyChallengeService, IRemoteConfigLoader, ILobbyLaunchHandler>();
    services.Add<ChallengeHub>();
}
