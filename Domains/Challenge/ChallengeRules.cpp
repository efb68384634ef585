#include "Domains/Challenge/ChallengeRules.h"

namespace {
int32_t RoundedUp(int64_t value, int64_t part, int64_t whole) {
    return int32_t(std::max<int64_t>(1, (value * part + whole - 1) / whole));
}
void Replace(DailyChallengeSaveItem& task, ChallengeType type, int32_t target) {
    std::tie(task.ChallengeType, task.Target) = std::tie(type, target);
    task.Progress = task.VisualProgress = 0;
}
bool AllClaimed(const DailyChallengeSaveState& challenge) {
    return std::ranges::all_of(challenge.Challenges,
                               [](auto& option) { return option.State == ChallengeState::Claimed; });
}
} // namespace

bool ChallengeRules::IsValid(const DailyChallengeSaveState& challenge) {
    return !challenge.Challenges.empty() && challenge.Id >= 1 && challenge.ExpiryTimestamp > 0;
}

bool ChallengeRules::IsRunning(const DailyChallengeSaveState& challenge, int64_t now) {
    return IsValid(challenge) && now < challenge.ExpiryTimestamp;
}

int32_t ChallengeRules::CompletedTasks(const DailyChallengeSaveState& challenge) {
    return int32_t(
        std::ranges::count_if(challenge.Challenges, [](auto& option) { return option.Progress >= option.Target; }));
}

bool ChallengeRules::Advance(DailyChallengeSaveState& challenge, ChallengeType type, int32_t amount, int64_t now) {
    if (!IsRunning(challenge, now) || amount <= 0) return false;
    bool isDone = false;
    for (auto& option : challenge.Challenges) {
        if (option.ChallengeType != type || option.State != ChallengeState::Active) continue;
        option.Progress += std::min(amount, option.Target - option.Progress);
        if (option.Progress < option.Target) continue;
        option.State = ChallengeState::Completed;
        isDone = true;
    }
    return isDone;
}

bool ChallengeRules::ClaimOption(DailyChallengeSaveState& challenge, int32_t optionId) {
    auto option = std::ranges::find(challenge.Challenges, optionId, &DailyChallengeSaveItem::OptionId);
    if (option == challenge.Challenges.end() || option->State != ChallengeState::Completed) return false;
    option->State = ChallengeState::Claimed;
    if (AllClaimed(challenge)) challenge.State = ChallengeState::Completed;
    return true;
}

bool ChallengeRules::IsClaimable(const DailyChallengeSaveState& challenge) {
    return IsValid(challenge) && challenge.State == ChallengeState::Completed;
}

bool ChallengeRules::Claim(DailyChallengeSaveState& challenge) {
    if (!IsClaimable(challenge)) return false;
    challenge.State = ChallengeState::Claimed;
    return true;
}

int32_t ChallengeRules::NextId(const DailyChallengeConfiguration& configuration, int32_t id) {
    std::set<int32_t> ids;
    for (auto& challenge : configuration.DailyChallengesConfigs)
        if (std::ranges::count(configuration.DailyChallengesOptions, challenge.Id, &ChallengeOptionSetting::Id))
            ids.insert(challenge.Id);
    if (ids.empty()) return 0;
    auto next = ids.upper_bound(id);
    return next == ids.end() ? *ids.begin() : *next;
}

ChallengeOptionSetting ChallengeRules::ScaledTo(ChallengeOptionSetting option, int32_t left) {
    int32_t target = option.TargetAmount;
    if (left >= target) return option;
    option.TargetAmount = std::max(left, 1);
    for (auto* money : {&option.Coins, &option.Energy, &option.Gems})
        if (money->value_or(0) > 0) *money = RoundedUp(**money, left, target);
    for (auto& item : option.ItemRewards) item.Amount = RoundedUp(item.Amount, left, target);
    return option;
}

ChallengeOptionSetting ChallengeRules::ForPiggy(ChallengeOptionSetting option, Decimal smashFactor) {
    auto thousandths = int64_t(std::llround(smashFactor.ToDouble() * 1000)); // a double can't hold exactly 0.4
    option.ChallengeType = ChallengeType::SmashPiggy;
    option.TargetAmount = RoundedUp(option.TargetAmount, thousandths, 1000);
    return option;
}

void ChallengeRules::LeaveOutPiggy(std::vector<DailyChallengeSaveItem>& tasks) {
    for (auto& task : tasks)
        if (task.ChallengeType == ChallengeType::SmashPiggy && task.State == ChallengeState::Active)
            Replace(task, ChallengeType::DesignSketches, 1);
}

void ChallengeRules::LeaveOutClients(std::vector<DailyChallengeSaveItem>& tasks,
                                     const std::vector<LateChallengeConfig>& late) {
    using enum ChallengeType;
    static constexpr ChallengeType NeedClients[] = {CompleteTasks,  CompleteEpisodes, CollectStars,      SmashPiggy,
                                                    DesignSketches, CompleteOutfits,  CompleteSketchbook};
    for (auto& task : tasks) {
        if (task.State != ChallengeState::Active || !std::ranges::count(NeedClients, task.ChallengeType)) continue;
        auto isNew = [&](auto& other) {
            return !std::ranges::count(tasks, other.ChallengeType, &DailyChallengeSaveItem::ChallengeType);
        };
        if (auto other = std::ranges::find_if(late, isNew); other != late.end())
            Replace(task, other->ChallengeType, other->TargetAmount);
    }
}
