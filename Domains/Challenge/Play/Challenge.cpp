#include "Domains/Challenge/ChallengeEvent.h"
#include "Domains/Data/Challenge/IDailyChallengeDataProvider.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "tools/play/Machine.h"

static PlayCommand challenge("challenge", "does the next open task of the daily challenge", [](PlayWords&) -> PlayStep {
    auto* today = Inject<IDailyChallengeDataProvider>()->GetCurrentDailyChallenge();
    if (!today) throw PlayFault("there is no challenge");
    auto open = std::ranges::find(today->Challenges, ChallengeState::Active, &DailyChallengeSaveItem::State);
    if (open == today->Challenges.end()) throw PlayFault("all tasks are done");
    ChallengeObserver::FireEvent<ChallengeEvent::ChallengeUpdated>(
        ChallengeUpdateData{open->ChallengeType, open->Target});
    return {};
});

static PlayCommand expire("expirechallenge", "the next one begins", [](PlayWords&) -> PlayStep {
    auto* today = Inject<IDailyChallengeDataProvider>()->GetCurrentDailyChallenge();
    if (!today) throw PlayFault("there is no challenge");
    today->ExpiryTimestamp = TimeUtils::GetCurrentUtcTimestampMillis();
    return {};
});

static PlayCommand reset("resetchallenge", "there was no challenge yet", [](PlayWords&) -> PlayStep {
    if (auto* record = Inject<IDailyChallengeDataProvider>()->ChallengeData()) record->ActiveChallenge = {};
    return {};
});

// The machine opens the chest as soon as it may.
static MachineSkill claimsChest(MachineTurn::Popup, [](MachineHand& hand) {
    return hand.TapOn("challengeComplete/close") || hand.TapOn("dailyChallenge/panel/close") ||
           hand.TapOn("tiles/challenge/claimBadge");
});
