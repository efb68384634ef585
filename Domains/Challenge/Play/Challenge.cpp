#include "Domains/Challenge/ChallengePopupData.h"
#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "tools/play/Machine.h"

static PlayCommand
    doesTask("challenge", "finishes the next open task of the daily challenge", [](PlayWords&) -> PlayStep {
        auto* today = Inject<IDailyChallengeDataProvider>()->GetCurrentDailyChallenge();
        if (!today) throw PlayFault("no challenge is running");
        auto open = std::ranges::find(today->Challenges, ChallengeState::Active, &DailyChallengeSaveItem::State);
        if (open == today->Challenges.end()) throw PlayFault("all tasks of the challenge are already done");
        ChallengeObserver::FireEvent<ChallengeEvent::ChallengeUpdated>(
            ChallengeUpdateData{open->ChallengeType, open->Target});
        return {};
    });

static PlayCommand expire("expirechallenge", "ends the current challenge, so that the next one starts",
                          [](PlayWords&) -> PlayStep {
                              Inject<DailyChallengeService>()->StartNextChallenge();
                              return {};
                          });

static PlayCommand reset("resetchallenge", "as if the player had never had a challenge", [](PlayWords&) -> PlayStep {
    if (auto* record = Inject<IDailyChallengeDataProvider>()->ChallengeData()) record->ActiveChallenge = {};
    return {};
});

// ---- only for looking: apart from `startchallenge`, these commands pay nothing and keep the player's challenge

static int32_t ExistingId(PlayWords& words) {
    auto id = int32_t(words.Number(1));
    Inject<IDailyChallengeDataProvider> challenges;
    if (!challenges->GetChallengeConfig(id) || challenges->GetChallengeOptions(id).empty())
        throw PlayFault(Format("there is no challenge %d", int(id)));
    return id;
}

static void Finish(DailyChallengeSaveItem& task) {
    task.Progress = task.Target;
    task.State = ChallengeState::Completed;
}

static DailyChallengeSaveState MakeBegunChallenge(PlayWords& words) {
    Random random;
    auto challenge = Inject<DailyChallengeService>()->MakeChallenge(ExistingId(words));
    for (auto& task : challenge.Challenges) {
        if (random.Next(5) == 0) Finish(task);
        else task.Progress = random.Next(std::max(task.Target / 2, 1));
    }
    return challenge;
}

static PlayCommand start("startchallenge", "[ID]: starts that challenge now", [](PlayWords& words) -> PlayStep {
    Inject<DailyChallengeService>()->StartChallenge(ExistingId(words));
    return {};
});

static PlayCommand showsIcon("challengeicon", "[ID]: shows that challenge's icon, with some tasks done",
                             [](PlayWords& words) -> PlayStep {
                                 ChallengeObserver::FireEvent<ChallengeEvent::ChallengeStarted>(
                                     MakeBegunChallenge(words));
                                 return {};
                             });

static PlayCommand showsTasks("showchallenge", "[ID]: shows that challenge's tasks, some of them done",
                              [](PlayWords& words) -> PlayStep {
                                  Inject<IPopupManager>()->PresentPopup(
                                      PopupType::DailyChallenge,
                                      std::make_shared<ChallengePopupData>("cheat", MakeBegunChallenge(words)));
                                  return {};
                              });

static PlayCommand
    showsTask("showtask", "[ID TASK]: shows the popup for that finished task", [](PlayWords& words) -> PlayStep {
        auto challenge = Inject<DailyChallengeService>()->MakeChallenge(ExistingId(words));
        auto option = int32_t(words.Number(1));
        auto found = std::ranges::find(challenge.Challenges, option, &DailyChallengeSaveItem::OptionId);
        if (found == challenge.Challenges.end()) throw PlayFault(Format("the challenge has no task %d", int(option)));
        Finish(*found);
        Inject<IPopupManager>()->PresentPopup(PopupType::DailyChallengeTaskComplete,
                                              std::make_shared<ChallengeOptionPopupData>(*found));
        return {};
    });

static PlayCommand
    showsChest("showchest", "[ID]: shows how that challenge's chest opens", [](PlayWords& words) -> PlayStep {
        auto id = ExistingId(words);
        Inject<IPopupManager>()->PresentPopup(
            PopupType::DailyChallengeComplete,
            std::make_shared<ChallengeChestPopupData>(id, Inject<DailyChallengeService>()->MakeChallenge(id).Rewards));
        return {};
    });

// The machine opens the chest as soon as possible.
static MachineSkill claimsChest(MachineTurn::Popup, [](MachineHand& hand) {
    return hand.TapOn("challengeComplete/close") || hand.TapOn("dailyChallenge/panel/close") ||
           hand.TapOn("tiles/challenge/claimBadge");
});
