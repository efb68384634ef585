#pragma once
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "Domains/Data/Core/Observer.h"

struct ChallengeUpdateData {
    ::ChallengeType ChallengeType{};
    int32_t DeltaValue = 0;
};

ENUM(ChallengeEvent, ChallengeStarted, ChallengeUpdated, ChallengeProgressUpdated, ChallengeClaimed, ChallengeExpired)
template <> struct Carried<ChallengeEvent::ChallengeStarted> : With<DailyChallengeSaveState> {};
template <>
struct Carried<ChallengeEvent::ChallengeUpdated> : With<ChallengeUpdateData> {}; // something countable happened
template <>
struct Carried<ChallengeEvent::ChallengeProgressUpdated> : With<DailyChallengeSaveItem> {};      // a task was paid
template <> struct Carried<ChallengeEvent::ChallengeExpired> : With<DailyChallengeSaveState> {}; // while the game runs
using ChallengeObserver = Observer<ChallengeEvent>;
