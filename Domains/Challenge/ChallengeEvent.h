#pragma once
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "Domains/Data/Core/Observer.h"

struct ChallengeUpdateData {
    ::ChallengeType ChallengeType{};
    int32_t DeltaValue = 0;
};

ENUM(ChallengeEvent, ChallengeStarted, ChallengeUpdated, ChallengeProgressUpdated, ChallengeClaimed, ChallengeExpired)
template <> struct Carried<ChallengeEvent::ChallengeStarted> : With<DailyChallengeSaveState> {};
// Fires when something has happened that a task may count.
template <> struct Carried<ChallengeEvent::ChallengeUpdated> : With<ChallengeUpdateData> {};
// Fires when a task's reward was paid.
template <> struct Carried<ChallengeEvent::ChallengeProgressUpdated> : With<DailyChallengeSaveItem> {};
// Fires when a challenge runs out while the game is open, not at the start.
template <> struct Carried<ChallengeEvent::ChallengeExpired> : With<DailyChallengeSaveState> {};
using ChallengeObserver = Observer<ChallengeEvent>;
