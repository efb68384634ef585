/*
 * Holds the popups and tiles of the daily challenge. They ask the provider for the current
 * challenge whenever they open or refresh, and do without one if it returns null. A tap on a tile
 * either claims the challenge or opens the popup with its tasks; the complete popup shows the
 * chest's prizes and lets them fly off when it is closed with its button. The flights here are for
 * the eye: each CollectReward call passes RewardPart::ViewOnly.
 */
#include "Domains/Challenge/ChallengeRules.h"
#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Bar.h"

namespace {

// Cells without a reward are switched off, so four cells with two rewards show two. Rewards beyond
// the last cell aren't shown.
void ShowPrizes(const std::vector<Ref<ItemDisplayUI>>& cells, const std::vector<ItemRewardData>& rewards) {
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) cells[i]->Setup(rewards[i]);
    }
}

// Pairs a type of task with the name of its picture, for PictureOf. The leading colons are needed
// because the member has the same name as its type.
struct ChallengeIconConfig {
    ::ChallengeType ChallengeType{};
    std::string Picture;
    FIELDS(ChallengeType, Picture)
};

// One task with its progress and its reward.
class DailyChallengeTaskView : public Component {
public:
    // Shows the progress that the player saw last and then counts up to the present one. With
    // VisualProgress 2, Progress 5 and Target 5 the text stays at "2/5" for a second, then runs up
    // within half a second and ends at "COMPLETE!".
    void Setup(DailyChallengeSaveItem& task, const std::string& title, const std::string& picture) {
        _titleText->SetText(StringUtils::ToUpper(title));
        _taskIcon->SetPicture(FindPicture(picture));
        // There is room for one reward, so the first one stands for the task.
        if (!task.Rewards.empty()) _rewardDisplayUi->Setup(task.Rewards.front());
        // The animation waits for a second, and until then the view would show what it held
        // before.
        ShowProgress(float(task.VisualProgress), task.Target);
        Play(Animate(float(task.VisualProgress), float(task.Progress), 0.5f,
                     [this, target = task.Target](float shown) { ShowProgress(shown, target); })
                 .Delay(1)
                 .Real());
        // The animation already has its start and end as plain numbers, so this can be set at
        // once. The next Setup then starts from here and doesn't count up the same progress again.
        task.VisualProgress = task.Progress;
    }
    DESIGN(Component, _titleText, _taskIcon, _rewardDisplayUi, _progressBar, _progressText, _activeContent,
           _completeContent)

private:
    void ShowProgress(float shown, int32_t target) {
        // The fraction is cut off: 4.9 of 5 still counts as 4, and "COMPLETE!" waits for the full
        // 5. The bar uses the uncut value and so moves smoothly.
        auto count = int32_t(shown);
        bool isDone = count >= target;
        _progressBar->SetFill(shown / float(target));
        _progressText->SetText(isDone ? "COMPLETE!" : Format("%d/%d", int(count), int(target)));
        // Exactly one of the two contents is visible at any time, and both switch in the same step
        // as the text.
        _activeContent->SetActive(!isDone);
        _completeContent->SetActive(isDone);
    }

    Ref<Label> _titleText, _progressText;
    Ref<Image> _taskIcon;
    Ref<ItemDisplayUI> _rewardDisplayUi;
    Ref<Bar> _progressBar;
    Ref<Object> _activeContent, _completeContent;
};
COMPONENT(DailyChallengeTaskView)

// Today's tasks, and what the chest behind them holds.
class DailyChallengePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::DailyChallenge; }
    void Created() override {
        Listen(_infoButton->Clicked, [this] {
            ShowPrizeList(true);
            After(RealSeconds(_prizeInfoDelay), [this] { ShowPrizeList(false); });
        });
    }
    using PopupUi::Open;
    void Open() override {
        auto* challenge = _challenges->GetCurrentDailyChallenge();
        if (!challenge) return _popupManager->CancelOpenAction(Type());
        // A popup that is already open is left alone: filling it again would close the prize list
        // and log a second opening.
        if (PopupActive()) return;
        // Everything is filled in before the base class opens the popup, so that it doesn't appear
        // with empty views.
        ShowTasks(*challenge);
        ShowPrizes(_prizes, challenge->Rewards);
        ShowPrizeList(false);
        _remainingTime->Follow(_timers->GetTimerById(DailyChallengeService::ExpireTimerName));
        challenge->DidShowOnLaunch = true;
        PopupUi::Open();
        LogGameEvent("dc_opened", {{"dc_id", challenge->Id}, {"trigger", "dc_icon"}});
    }
    void Close() override {
        PopupUi::Close();
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _tasks, _checkBoxes, _remainingTime, _infoButton, _prizeContainer, _prizes, _prizeInfoDelay,
           _challengeIcons)

private:
    void ShowTasks(DailyChallengeSaveState& challenge) {
        std::vector<DailyChallengeSaveItem*> tasks; // what is still to be done comes first
        for (auto& task : challenge.Challenges) tasks.push_back(&task);
        // Sorts pointers, so the saved order of the challenge stays as it is. False comes before
        // true, which puts active tasks first, and OptionId settles the order within each group.
        std::ranges::sort(tasks, {},
                          [](auto* task) { return std::pair(task->State != ChallengeState::Active, task->OptionId); });
        for (size_t i = 0; i < _tasks.size(); ++i) {
            // Views beyond the number of tasks are switched off and not set up, since there is no
            // item for them.
            _tasks[i]->SetActive(i < tasks.size());
            if (i < tasks.size())
                _tasks[i]->Setup(*tasks[i], _challenges->DescriptionOf(tasks[i]->ChallengeType),
                                 PictureOf(tasks[i]->ChallengeType));
        }
        // Ticks are filled from the left by count: one finished task ticks the first box, even if
        // that task is sorted last.
        auto done = size_t(ChallengeRules::CompletedTasks(challenge));
        for (size_t i = 0; i < _checkBoxes.size(); ++i)
            _checkBoxes[i]->SetPicture(FindPicture(i < done ? "tick-on" : "tick-off"));
    }
    // Looks the type up in the design's list. If it is listed twice the first entry wins, and a
    // type without an entry gets the general sign.
    std::string PictureOf(ChallengeType type) const {
        auto icon = std::ranges::find(_challengeIcons, type, &ChallengeIconConfig::ChallengeType);
        return icon == _challengeIcons.end() ? "sign-challenge" : icon->Picture;
    }
    void ShowPrizeList(bool on) {
        _prizeContainer->SetActive(on);
        // The button and the list take turns, so the list can't be asked for again while it is
        // open.
        _infoButton->SetActive(!on);
    }

    std::vector<Ref<DailyChallengeTaskView>> _tasks;
    std::vector<Ref<Image>> _checkBoxes;
    std::vector<Ref<ItemDisplayUI>> _prizes;
    std::vector<ChallengeIconConfig> _challengeIcons;
    Ref<TimerText> _remainingTime;
    Ref<Button> _infoButton;
    Ref<Object> _prizeContainer;
    float _prizeInfoDelay = 3;
    Inject<DailyChallengeDataProvider> _challenges;
    Inject<ITimerService> _timers;
};
COMPONENT(DailyChallengePopup)

// What was in the chest. It is the player's already.
class DailyChallengeCompletePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::DailyChallengeComplete; }
    void Created() override { Listen(_closeButton->Clicked, &DailyChallengeCompletePopup::Collect); }
    using PopupUi::Open;
    void Open() override {
        auto* challenge = _challenges->GetCurrentDailyChallenge();
        if (!challenge) return _popupManager->CancelOpenAction(Type());
        // The popup keeps its own copy, so that Collect sends off the prizes that were shown here
        // even if the current challenge has changed by then.
        _prizes = challenge->Rewards;
        ShowPrizes(_cells, _prizes);
        PopupUi::Open();
        SfxManager::PlayClip("challenge_chest");
        for (auto& cell : _cells) Play(Motion("pop", cell, _openTime).Real());
    }
    void Close() override {
        PopupUi::Close();
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _cells, _closeButton)

private:
    // Lets each prize fly from its own cell. The loop ends with the shorter of the two lists,
    // because a prize without a cell has no place to start from.
    void Collect() {
        for (size_t i = 0; i < _prizes.size() && i < _cells.size(); ++i)
            _rewards->CollectReward(_prizes[i], _cells[i]->GetObject().WorldPosition(), "dc_chest",
                                    RewardPart::ViewOnly);
        // This comes last because Close destroys the popup, and the flights need the positions of
        // its cells.
        Close();
    }

    std::vector<Ref<ItemDisplayUI>> _cells;
    std::vector<ItemRewardData> _prizes;
    Ref<Button> _closeButton;
    Inject<DailyChallengeDataProvider> _challenges;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(DailyChallengeCompletePopup)

// The challenge beside the clients. A finished task's reward flies from here, and play goes on.
class DailyChallengeMiniController : public Component {
public:
    void Created() override {
        using enum ChallengeEvent;
        Listen(_actionButton->Clicked, &DailyChallengeMiniController::OnClick);
        ChallengeObserver::AddListener<ChallengeStarted>(this, &DailyChallengeMiniController::Refresh);
        ChallengeObserver::AddListener<ChallengeClaimed>(this, &DailyChallengeMiniController::Refresh);
        ChallengeObserver::AddListener<ChallengeProgressUpdated>(this, &DailyChallengeMiniController::ShowPaidTask);
        After(GameSeconds(0.1f), [this] { Refresh(); }); // hidden tiles never start
    }
    DESIGN(Component, _actionButton, _progressText, _checkMark, _claimBadge)

protected:
    // Refresh asks this only for an existing challenge while the feature is enabled, so overrides
    // needn't check either.
    virtual bool IsShown(const DailyChallengeSaveState& challenge) {
        return challenge.State != ChallengeState::Claimed;
    }
    // Called on every Refresh, also when nothing has changed, so an override must bear being
    // called with the same value again.
    virtual void Show(bool isShown) {
        UiEventsObserver::FireEvent<UIEvents::UiPopOutElementToggle>(PopUpElementType::DailyChallenge, isShown);
    }
    Ref<Button> _actionButton;
    Ref<Label> _progressText;

private:
    // The answer depends on the present time and can change without any event. OnClick therefore
    // asks again and doesn't go by the badge, which dates from the last Refresh.
    bool IsClaimable() const {
        auto* challenge = _challenges->GetCurrentDailyChallenge();
        return challenge && ChallengeRules::IsClaimable(*challenge, TimeUtils::GetCurrentUtcTimestampMillis());
    }
    void OnClick() {
        if (IsClaimable()) _service->ClaimChallenge();
        else _popupManager->PresentPopup(PopupType::DailyChallenge);
    }
    void Refresh() {
        auto* challenge = _challenges->GetCurrentDailyChallenge();
        // The order matters: the null check protects the call of IsShown, and the lobby's IsShown
        // changes its label and button, which shouldn't happen for a feature that is off.
        bool isShown = challenge && _challenges->IsDailyChallengeEnabled() && IsShown(*challenge);
        if (isShown)
            _progressText->SetText(
                Format("%d/%zu", int(ChallengeRules::CompletedTasks(*challenge)), challenge->Challenges.size()));
        Show(isShown);
        if (!isShown) return;
        // A hidden tile keeps its old badge; the Refresh that shows it again sets the badge anew.
        _claimBadge->SetActive(IsClaimable());
    }
    // Refresh comes first, so the count already includes the finished task when the check mark
    // appears.
    void ShowPaidTask(const DailyChallengeSaveItem& task) {
        Refresh();
        SfxManager::PlayClip("challenge_task");
        _checkMark->SetActive(true);
        Play(Motion("pop", _checkMark));
        After(RealSeconds(1.2f), [this] { _checkMark->SetActive(false); });
        for (auto& reward : task.Rewards)
            _rewards->CollectReward(reward, GetObject().WorldPosition(), "dc_task", RewardPart::ViewOnly);
    }

    Ref<Object> _checkMark, _claimBadge;
    Inject<DailyChallengeDataProvider> _challenges;
    Inject<DailyChallengeService> _service;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(DailyChallengeMiniController)

// The same in the studio, where it also tells when the next one begins.
class DailyChallengeMiniControllerLobby : public DailyChallengeMiniController {
public:
    DESIGN(DailyChallengeMiniController, _label, _timerText)

private:
    // Stays visible after the claim and turns into a countdown, with the button off so that a tap
    // can't open the claimed challenge.
    bool IsShown(const DailyChallengeSaveState& challenge) override {
        bool isClaimed = challenge.State == ChallengeState::Claimed;
        _label->SetText(isClaimed ? "Next in:" : "Challenge");
        _actionButton->SetInteractable(!isClaimed);
        return true;
    }
    void Show(bool isShown) override {
        SetActive(isShown);
        // Refresh ends up here after each challenge event too, so the label looks the timer up
        // again when a new challenge starts.
        if (isShown) _timerText->Follow(_timers->GetTimerById(DailyChallengeService::ExpireTimerName));
    }

    Ref<Label> _label;
    Ref<TimerText> _timerText;
    Inject<ITimerService> _timers;
};
COMPONENT(DailyChallengeMiniControllerLobby)

} // namespace
