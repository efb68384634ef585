#include "Domains/Challenge/ChallengeHub.h"
#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Challenge/Views/ChallengeCelebrations.h"

void AddChallenge(Services& services) {
    services.Add<DailyChallengeDataProvider, IDailyChallengeDataProvider, ISavedDataLoader<DailyChallengeSaveData>>();
    services.Add<DailyChallengeService, IRemoteConfigLoader, IAppLaunchHandler, ILobbyLaunchHandler>();
    services.Add<ChallengeHub>();
    services.Add<ChallengeCelebrations>();
}
