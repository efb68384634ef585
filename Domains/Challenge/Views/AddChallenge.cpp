#include "Domains/Challenge/ClosedDailyChallenge.h"

void AddChallenge(Services& services) { services.Add<ClosedDailyChallenge, IDailyChallengeDataProvider>(); }
