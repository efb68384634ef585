#pragma once
#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"

// What may happen to a challenge, and when. Moments are UTC milliseconds; nothing counts any more from its end on, but
// what was reached in time is paid.
namespace ChallengeRules {
bool IsValid(const DailyChallengeSaveState& challenge); // an expired one is, too
bool IsRunning(const DailyChallengeSaveState& challenge, int64_t now);
int32_t CompletedTasks(const DailyChallengeSaveState& challenge);
bool Advance(DailyChallengeSaveState& challenge, ChallengeType type, int32_t amount,
             int64_t now); // true: a task is done
bool ClaimOption(DailyChallengeSaveState& challenge, int32_t optionId);
bool IsClaimable(const DailyChallengeSaveState& challenge); // the chest
bool Claim(DailyChallengeSaveState& challenge);

// The next one that is configured with tasks, and after the last one the first again; 0: there is none.
int32_t NextId(const DailyChallengeConfiguration& configuration, int32_t id);

// A task that asks for more sketches or outfits than are left asks for those, and pays its share.
ChallengeOptionSetting ScaledTo(ChallengeOptionSetting option, int32_t left);
// With nothing left to sketch the piggy bank takes its place.
ChallengeOptionSetting ForPiggy(ChallengeOptionSetting option, Decimal smashFactor);
// Each task that needs clients gives way to the first of the late ones that isn't there yet.
void LeaveOutClients(std::vector<DailyChallengeSaveItem>& tasks, const std::vector<LateChallengeConfig>& late);
} // namespace ChallengeRules
