#pragma once
#include "Domains/Data/Challenge/Configs/DailyChallengeConfiguration.h"

// The rules of a challenge. Times are UTC milliseconds. After its end, a challenge counts nothing more, but rewards
// that were reached in time are still paid.
namespace ChallengeRules {
bool IsValid(const DailyChallengeSaveState& challenge); // true for an expired challenge, too
bool IsRunning(const DailyChallengeSaveState& challenge, int64_t now);
int32_t CompletedTasks(const DailyChallengeSaveState& challenge);
// Returns true if a task is done.
bool Advance(DailyChallengeSaveState& challenge, ChallengeType type, int32_t amount, int64_t now);
bool ClaimOption(DailyChallengeSaveState& challenge, int32_t optionId);
bool IsClaimable(const DailyChallengeSaveState& challenge); // whether the player can open the chest
bool Claim(DailyChallengeSaveState& challenge);

// The next challenge that has tasks. After the last challenge, the first one follows. 0: there is none.
int32_t NextId(const DailyChallengeConfiguration& configuration, int32_t id);

// Lowers the target of a task to the sketches or outfits that are left, and its reward in proportion.
ChallengeOptionSetting ScaledTo(ChallengeOptionSetting option, int32_t left);
// Turns a sketching task into one for the piggy bank, for players who have nothing left to sketch.
ChallengeOptionSetting ForPiggy(ChallengeOptionSetting option, Decimal smashFactor);
// These replace open tasks, also in a running challenge. The new tasks begin at 0.
void LeaveOutPiggy(std::vector<DailyChallengeSaveItem>& tasks); // asks for a sketch instead
// Asks for the first late task that the challenge doesn't have yet, instead of each one that needs clients.
void LeaveOutClients(std::vector<DailyChallengeSaveItem>& tasks, const std::vector<LateChallengeConfig>& late);
} // namespace ChallengeRules
