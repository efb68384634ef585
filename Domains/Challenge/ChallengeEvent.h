#pragma once
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "Domains/Data/Core/Observer.h"

struct ChallengeUpdateData {
    ::ChallengeType ChallengeType{};
    int32_t DeltaValue = 0;
};

ENUM(ChallengeEvent, ChallengeStarted, ChallengeUpdated, ChallengeProgressUpdated, ChallengeClaimed, ChallengeExpired)
template <> struct Carried<ChallengeEvent::ChallengeStarted> : With<DailyChallengeSaveState> {};
template <> struct Carried<ChallengeEvent::ChallengeUpdated> : With<ChallengeUpdateData> {}; // a task may count this
template <>
struct Carried<ChallengeEvent::ChallengeProgressUpdated> : With<DailyChallengeSaveItem> {}; // a task's reward was paid
template <> struct Carried<ChallengeEvent::ChallengeExpired> : With<DailyChallengeSaveState> {}; // not at the start
using ChallengeObserver = Observer<ChallengeEvent>;
