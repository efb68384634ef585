#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "Domains/SpinWheel/Views/SpinWheelController.h"
#include "engine/core/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Motions.h"

namespace {

// One spin of a wheel that was earned. Its prize is paid as soon as it turns.
class SpinWheelPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::SpinWheel; }
    void Created() override {
        Listen(_spinButton->Clicked, &SpinWheelPopup::StartSpinWheel);
        Listen(_claimButton->Clicked, &SpinWheelPopup::Claim);
        Listen(_spinWheelController->OnSpinFinished, &SpinWheelPopup::ShowReward);
        Listen(Screen::Changed, &SpinWheelPopup::FillScreen);
    }
    void Open() override { _popupManager->CancelOpenAction(Type()); } // nobody says which wheel
    void Open(PopupDataPtr data) override {
        _data = std::dynamic_pointer_cast<SpinWheelPopupData>(data);
        std::vector<ItemRewardData> rewards;
        if (_data)
            for (auto& wedge : _wheels->GetWedgesForWheel(_data->SpinWheelType))
                if (auto reward = RewardOf(wedge)) rewards.push_back(*reward);
        if (rewards.size() != SpinWheelController::WedgeCount) {
            LogError("A wheel needs eight rewards", "SpinWheelPopup");
            return _popupManager->CancelOpenAction(Type());
        }
        _spinWheelController->Initialize(_data->SpinWheelType, rewards);
        PopupUi::Open();
        PlayIntro().Forget();
        LogGameEvent("gs_opened", {{"gs_id", int32_t(_data->SpinWheelType)},
                                   {"trigger", _data->TriggerName.empty() ? "unknown" : _data->TriggerName}});
    }
    void Close() override {
        PopupUi::Close();
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _spinWheelController, _spinButton, _claimButton, _closeButton, _header, _intro, _backgroundMask,
           _background, _won, _specialRewardGlow, _rewardItemDisplay)

private:
    std::optional<ItemRewardData> RewardOf(const SpinWheelWedgeConfig& wedge) const {
        auto rewards = _rewards->GenerateRewardsListFor(wedge);
        return rewards.empty() ? std::nullopt : std::optional(rewards.front());
    }
    void FillScreen() { _background->SetSize(GetObject().Size()); }
    // A small wheel rolls in, and the stage opens around it.
    Task<> PlayIntro() {
        static constexpr float Reveal = 0.45f;
        for (auto& later : {_backgroundMask, _header, Ref<Object>(&_spinButton->GetObject()),
                            Ref<Object>(&_closeButton->GetObject())})
            later->SetActive(false);
        co_await Play(Motion("wheelRollsIn", _intro).Real());
        SfxManager::PlayClip("wheel_appears");
        Vec2 screen = GetObject().Size();
        FillScreen();
        _backgroundMask->SetActive(true);
        float entry = _spinWheelController->PlayEntryAnimation();
        co_await Play(Animate(0, std::hypot(screen.X, screen.Y), Reveal, [this](float width) {
                          _backgroundMask->SetSize({width, width});
                          _backgroundMask->SetClip(true, width / 2);
                      }).Ease(Ease::InQuad));
        _backgroundMask->SetClip(false);
        _intro->SetActive(false);
        co_await GameSeconds(entry - Reveal);
        _header->SetActive(true);
        Play(Motion("pop", _header));
        _spinButton->SetActive(true);
        Play(Motion("rises", _spinButton));
        _closeButton->SetActive(_data->IsFakePopup || _data->SpinWheelType == SpinWheelType::Premium);
    }
    void StartSpinWheel() {
        auto wedge = _wheels->GetRandomWedgeForWheel(_data->SpinWheelType);
        _spinButton->SetActive(false);
        _closeButton->SetActive(!wedge);
        if (!wedge) return LogError("No wedge can win", "SpinWheelPopup");
        _wedgeId = wedge->WedgeId;
        _reward = *RewardOf(*wedge);
        if (!_data->IsFakePopup) Pay();
        _spinWheelController->StartSpin(_wedgeId - 1);
    }
    void Pay() { // before it is shown: the game may end at any time, and nobody spins twice
        _rewards->CollectReward(_reward, {}, Source(), RewardPart::DataOnly);
        if (_data->SpinWheelType == SpinWheelType::Ftue || _data->SpinWheelType == SpinWheelType::Episodes)
            _playerBehavior->History().LasCompletedSpinEpisodeId = _tasksDataProvider->CurrentEpisodeId();
        _playerProgress->SaveProgress(SavePriority::High, "Wheel spun");
    }
    std::string Source() const {
        return std::string(EnumTableOf<SpinWheelType>().ByValue(int(_data->SpinWheelType))->Name) + "_wheel";
    }
    void ShowReward() {
        _spinWheelController->FadeWedgesHighlight();
        _rewardItemDisplay->Setup(_reward);
        _specialRewardGlow->SetActive(_wedgeId == 1);
        Play(FadeTo(_header, 0, 0.2f));
        _won->SetActive(true);
        _won->SetAlpha(0);
        Play(FadeTo(_won, 1, 0.3f).Ease(Ease::OutCubic));
        Play(Motion("pop", _rewardItemDisplay));
        SfxManager::PlayClip("wheel_win");
    }
    void Claim() {
        _claimButton->GetObject().SetLocked(true); // once, and it keeps its colour while the popup goes
        LogGameEvent("gs_claimed", {{"gs_id", int32_t(_data->SpinWheelType)}, {"wedge_id", _wedgeId}});
        _rewards->CollectReward(_reward, _rewardItemDisplay->GetObject().WorldPosition(), Source(),
                                RewardPart::ViewOnly);
        PlayCloseSequence();
    }

    Ref<SpinWheelController> _spinWheelController;
    Ref<Button> _spinButton, _claimButton, _closeButton;
    Ref<Object> _header, _intro, _backgroundMask, _background, _won, _specialRewardGlow;
    Ref<ItemDisplayUI> _rewardItemDisplay;
    std::shared_ptr<SpinWheelPopupData> _data;
    ItemRewardData _reward;
    int32_t _wedgeId = 0;
    Inject<SpinWheelDataProvider> _wheels;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IPlayerSaveManager> _playerProgress;
};
COMPONENT(SpinWheelPopup)

} // namespace
