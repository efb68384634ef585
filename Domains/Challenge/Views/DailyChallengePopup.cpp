/*
 * Shows one challenge with its tasks, chest and prizes: either a made-up one that came with the
 * popup's data, or the player's current one. Open settles which of the two it is, and from then on
 * every method gets it through Shown. A challenge that is ready to be claimed is claimed instead
 * of shown; otherwise ShowChallenge fills in the widgets before the base class opens the popup.
 * The same filling runs again when a new challenge starts.
 */
#include "Domains/Challenge/ChallengePopupData.h"
#include "Domains/Challenge/ChallengeRules.h"
#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Challenge/Views/ChallengeViews.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/core/Log.h"

namespace {

// Today's tasks, and the contents of the chest.
class DailyChallengePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::DailyChallenge; }
    void Created() override {
        Listen(_infoButton->Clicked, [this] {
            ShowPrizeList(true);
            // The list gives way to the button again by itself, after 3 real seconds unless the
            // design sets another delay.
            After(RealSeconds(_prizeInfoDelay), [this] { ShowPrizeList(false); });
        });
        ChallengeObserver::AddListener<ChallengeEvent::ChallengeStarted>(this, [this](auto&) { ShowChallenge(); });
    }
    void Open() override { Open(nullptr); }
    void Open(PopupDataPtr data) override {
        // This has to come before _madeUp is set: a second call would otherwise exchange the
        // challenge under a popup that is already open.
        if (PopupActive()) return;
        // With no data, or data of another type, the cast gives null. The popup then shows the
        // current challenge and logs the trigger as "unknown".
        auto opened = std::dynamic_pointer_cast<ChallengePopupData>(data);
        _madeUp = opened ? opened->MadeUp : std::nullopt;
        auto* challenge = Shown();
        if (!challenge) return _popupManager->CancelOpenAction(Type());
        // A made-up challenge is shown even if it looks claimable, because ClaimChallenge takes no
        // challenge and so couldn't be told which one is meant.
        if (!_madeUp && ChallengeRules::IsClaimable(*challenge)) {
            _popupManager->CancelOpenAction(Type());
            return _service->ClaimChallenge();
        }
        ShowChallenge();
        PopupUi::Open();
        // If the base class didn't activate the popup, the challenge isn't marked as shown and no
        // event is logged.
        if (!PopupActive()) return;
        // The exchange sets the flag and returns its old value, so a challenge that is opened
        // again causes no further save.
        if (!std::exchange(challenge->DidShowOnLaunch, true))
            _playerProgress->SaveProgress(SavePriority::Medium, "Daily challenge shown");
        // The progress is a share from 0 to 1: two of three tasks give about 0.67.
        LogGameEvent("dc_opened", {{"dc_id", challenge->Id},
                                   {"dc_progress", float(ChallengeRules::CompletedTasks(*challenge)) /
                                                       float(challenge->Challenges.size())},
                                   {"trigger", opened ? opened->TriggerName : "unknown"}});
    }
    void Close() override {
        PopupUi::Close();
        // Cleared on closing and not on opening, because ShowChallenge and ShowTasks read it for
        // the welcome line and the fade-in.
        if (auto* challenge = Shown()) challenge->IsFirstTime = false;
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _tasks, _checkBoxes, _line, _timeTitle, _remainingTime, _infoButton, _chest, _prizeContainer,
           _prizes, _prizeInfoDelay)

private:
    // The pointer leads to the original and not to a copy, so what callers change stays in _madeUp
    // or in the provider's challenge. It can be null only when nothing is made up.
    DailyChallengeSaveState* Shown() { return _madeUp ? &*_madeUp : _challenges->GetCurrentDailyChallenge(); }
    void ShowChallenge() { // runs again at noon, when the next challenge starts
        auto& challenge = *Shown();
        ShowTasks(challenge);
        _chest->SetupChallengeChest(challenge.Id);
        // The player may have bought time without ads since the challenge started.
        challenge.Rewards = _noAds->InvalidateRewardsWithNoAdsState(challenge.Rewards);
        if (challenge.Rewards.empty())
            LogError(Format("rewards list is null or empty for challenge id: %d", int(challenge.Id)),
                     "DailyChallengePopup");
        _shownPrizes.Show(_prizes, challenge.Rewards);
        ShowPrizeList(false);
        // The timer below is the same in both states; the title appears once the challenge is
        // claimed, when the time left is the wait for the next one.
        _timeTitle->SetActive(challenge.State == ChallengeState::Claimed);
        _remainingTime->Follow(_timers->GetTimerById(DailyChallengeService::ExpireTimerName));
        if (challenge.IsFirstTime) _line->SetText("New every day: finish all three tasks before the clock runs out.");
    }
    void ShowTasks(DailyChallengeSaveState& challenge) {
        static constexpr float Apart = 0.2f, FadeIn = 0.35f; // seconds
        std::vector<DailyChallengeSaveItem*> tasks;          // open tasks first
        for (auto& task : challenge.Challenges) tasks.push_back(&task);
        // The pair compares its bool first, and false sorts before true. Active tasks with options
        // 7 and 4 and a finished one with option 2 come out as 4, 7, 2.
        std::ranges::sort(tasks, {},
                          [](auto* task) { return std::pair(task->State != ChallengeState::Active, task->OptionId); });
        for (size_t i = 0; i < _tasks.size(); ++i) {
            _tasks[i]->SetActive(i < tasks.size());
            if (i >= tasks.size()) continue;
            _tasks[i]->Setup(*tasks[i]);
            // This follows Setup, which still gets the item with the progress that the player saw
            // last.
            tasks[i]->VisualProgress = tasks[i]->Progress;
            if (!challenge.IsFirstTime) continue;
            _tasks[i]->GetObject().SetAlpha(0);
            // The tasks appear one after another once the popup is open: the third starts 0.4
            // seconds after the first and is fully visible 0.35 seconds later.
            Play(FadeTo(_tasks[i], 1, FadeIn).Ease(Ease::InOutQuad).Delay(_openTime + Apart * float(i)).Real());
        }
        // The boxes show a count and don't belong to single tasks: with two tasks done the first
        // two are ticked, whichever tasks those were.
        auto done = size_t(ChallengeRules::CompletedTasks(challenge));
        for (size_t i = 0; i < _checkBoxes.size(); ++i) _checkBoxes[i]->Show(i < done ? "tick-on" : "tick-off");
    }
    void ShowPrizeList(bool on) {
        _prizeContainer->SetActive(on);
        _infoButton->SetActive(!on);
    }

    std::vector<Ref<DailyChallengeTaskView>> _tasks;
    std::vector<Ref<AddressableUiImage>> _checkBoxes;
    std::vector<Ref<ItemDisplayWithInfoUI>> _prizes;
    Ref<DailyChallengeChestView> _chest;
    std::optional<DailyChallengeSaveState> _madeUp;
    Ref<Label> _line;
    Ref<TimerText> _remainingTime;
    Ref<Object> _timeTitle; // title of the time until the next challenge
    Ref<Button> _infoButton;
    Ref<Object> _prizeContainer;
    float _prizeInfoDelay = 3;
    ChallengePrizes _shownPrizes;
    Inject<DailyChallengeDataProvider> _challenges;
    Inject<DailyChallengeService> _service;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<ITimerService> _timers;
    Inject<INoAdsDataProvider> _noAds;
};
COMPONENT(DailyChallengePopup)

} // namespace
