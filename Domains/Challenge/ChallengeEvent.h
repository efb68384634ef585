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
struct Carried<ChallengeEvent::ChallengeUpdated> : With<ChallengeUpdateData> {
}; // something happened that a task may count
template <>
struct Carried<ChallengeEvent::ChallengeProgressUpdated> : With<DailyChallengeSaveItem> {}; // a task's reward was paid
template <>
struct Carried<ChallengeEvent::ChallengeExpired> : With<DailyChallengeSaveState> {}; // fires only while the game runs
using ChallengeObserver = Observer<ChallengeEvent>;
