#include "Domains/Challenge/ChallengePopupData.h"
#include "Domains/Challenge/Views/ChallengeViews.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Popups/Views/PassingPopup.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Motions.h"

namespace {

constexpr const char* NoAdsPicture = "no-ads";

// Shows a finished task, and its reward flying to its place.
class DailyChallengeTaskCompletePopup : public PassingPopup {
public:
    PopupType Type() const override { return PopupType::DailyChallengeTaskComplete; }
    void Created() override {
        PassingPopup::Created();
        Listen(_dailyTaskView->ProgressShown, [this] {
            SfxManager::PlayClip(_completeAudioClip);
            GiveReward();
            CloseLater();
        });
    }
    void Open() override { _popupManager->CancelOpenAction(Type()); } // the data doesn't say which task to show
    void Open(PopupDataPtr data) override {
        auto finished = std::dynamic_pointer_cast<ChallengeOptionPopupData>(data);
        if (!finished) return Open();
        if (PopupActive()) return;
        _task = finished->Task;
        _dailyTaskView->Setup(*_task, _openTime);
        PopupUi::Open();
    }
    void Close() override {
        GiveReward();
        PassingPopup::Close();
    }
    DESIGN(PassingPopup, _dailyTaskView, _completeAudioClip)

private:
    void GiveReward() { // only shows the flight, because the reward is already paid
        auto task = std::exchange(_task, {});
        if (!task) return;
        for (auto& reward : task->Rewards)
            _rewards->CollectReward(reward, _dailyTaskView->RewardPosition(), "dc_task", RewardPart::ViewOnly,
                                    NoAdsPicture);
    }

    Ref<DailyChallengeTaskView> _dailyTaskView;
    std::string _completeAudioClip;
    std::optional<DailyChallengeSaveItem> _task;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(DailyChallengeTaskCompletePopup)

// The chest for all three tasks flies in and opens. Its contents are already paid.
class DailyChallengeCompletePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::DailyChallengeComplete; }
    void Created() override {
        Listen(_closeButton->Clicked, &DailyChallengeCompletePopup::Collect);
        Listen(_rewardAdButton->OnStopped, [this] { _closeButton->SetActive(false); });
        Listen(_rewardAdButton->BrokenOff, [this] { _closeButton->SetActive(true); });
        _rewardAdButton->Promise(
            [rewards = _rewards](const ItemConfigAmount& won, Vec2 from) { rewards->CollectReward(won, from, "dc"); });
        Listen(_rewardAdButton->Watched, &DailyChallengeCompletePopup::Collect);
    }
    void Open() override { _popupManager->CancelOpenAction(Type()); } // the data doesn't say which chest to show
    void Open(PopupDataPtr data) override {
        auto chest = std::dynamic_pointer_cast<ChallengeChestPopupData>(data);
        if (!chest) return Open();
        if (PopupActive()) return;
        _prizes = chest->Rewards;
        _shownPrizes.Show(_cells, _prizes);
        _chestView->SetupChallengeChest(chest->ChallengeId);
        PopupUi::Open();
        OpenChest().Forget();
    }
    void Close() override {
        PopupUi::Close();
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _cells, _closeButton, _rewardAdButton, _chestView, _chestWaypoints, _chestGlow, _light,
           _headerTitle, _completeTitle, _line)

private:
    Task<> OpenChest() { // the times fit the sound
        static constexpr float Flight = 0.33f, LidOpens = 1;
        for (auto& later : {_light, _headerTitle, _line, Ref<Object>(&_completeTitle->GetObject()),
                            Ref<Object>(&_closeButton->GetObject())})
            later->SetActive(false);
        for (auto& cell : _cells) cell->GetObject().SetAlpha(0);
        SfxManager::PlayClip("challenge_chest");
        std::vector<Vec2> path;
        for (auto& point : _chestWaypoints) path.push_back(point->Position());
        _chestView->GetObject().SetPosition(path.front());
        Play(MoveAlong(_chestView, path, Flight).Ease(Ease::OutSine).Real());
        Play(Motion("chestArrives", _chestView).Real());
        Play(Motion("chestShakes", _chestView, Flight + 0.12f, 0.5f).Real());
        Play(Motion("lightAppears", _chestGlow, Flight).Real());
        co_await RealSeconds(LidOpens);
        _chestView->Open();
        _light->SetActive(true);
        Play(Motion("presentOpens", _chestView).Real());
        Play(Motion("lightAppears", _light).Real());
        co_await RealSeconds(StartItemsAnimations());
        StartChestFinalAnimation();
        co_await RealSeconds(0.3f);
        _closeButton->SetActive(true);
        Play(Motion("rises", _closeButton).Real());
        _rewardAdButton->InitiateSpin();
    }
    float StartItemsAnimations() { // returns the seconds until the last thing has arrived
        static constexpr float Apart = 0.08f, Leap = 0.5f;
        SfxManager::PlayClip("things_leap");
        Layout::RebuildAll();
        float after = 0.1f;
        for (auto& cell : _cells) {
            if (!cell->GetObject().Active()) continue;
            Vec2 home = cell->GetObject().Position();
            cell->GetObject().SetWorldPosition(_chestView->GetObject().WorldPosition());
            Play(Motion("rewardBursts", cell, after, Leap).Real());
            Play(FadeTo(cell, 1, 0.05f).Delay(after).Real());
            Play(MoveTo(cell, home, Leap).Ease(Ease::OutBack).Delay(after).Real());
            after += Apart;
        }
        return after + Leap;
    }
    void StartChestFinalAnimation() {
        Play(Motion("vanishes", _chestView).Real());
        for (auto& title : {_headerTitle, _line}) {
            title->SetActive(true);
            Play(Motion("pop", title).Real());
        }
        _completeTitle->SetActive(true);
        _completeTitle->PlayLetterByLetterPunchScale(0.3f, 0.05f);
    }
    void Collect() {
        GetObject().SetLocked(true);
        _rewardAdButton->CancelSpin();
        for (size_t i = 0; i < _prizes.size() && i < _cells.size(); ++i)
            _rewards->CollectReward(_prizes[i], _cells[i]->GetObject().WorldPosition(), "dc", RewardPart::ViewOnly,
                                    NoAdsPicture);
        PlayCloseSequence();
    }

    std::vector<Ref<ItemDisplayWithInfoUI>> _cells;
    std::vector<Ref<Object>> _chestWaypoints;
    Ref<DailyChallengeChestView> _chestView;
    Ref<Object> _chestGlow, _light, _headerTitle, _line;
    Ref<TMPTextParent> _completeTitle;
    Ref<Button> _closeButton;
    Ref<RewardedAdSlotButton> _rewardAdButton;
    std::vector<ItemRewardData> _prizes;
    ChallengePrizes _shownPrizes;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(DailyChallengeCompletePopup)

} // namespace
