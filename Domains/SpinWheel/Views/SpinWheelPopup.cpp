#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "Domains/SpinWheel/SpinWheelPrizes.h"
#include "Domains/SpinWheel/Views/SpinWheelController.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Motions.h"

namespace {

// One spin of an earned wheel.
class SpinWheelPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::SpinWheel; }
    void Created() override {
        Listen(_spinButton->Clicked, &SpinWheelPopup::StartSpinWheel);
        Listen(_claimButton->Clicked, &SpinWheelPopup::Claim);
        Listen(_spinWheelController->OnSpinFinished, &SpinWheelPopup::ShowReward);
        Listen(Screen::Changed, &SpinWheelPopup::FillScreen);
    }
    void Open() override { _popupManager->CancelOpenAction(Type()); } // the data doesn't say which wheel to show
    void Open(PopupDataPtr data) override {
        _data = std::dynamic_pointer_cast<SpinWheelPopupData>(data);
        auto rewards = _data ? _prizes->On(_data->SpinWheelType) : std::vector<ItemRewardData>();
        if (rewards.empty()) return _popupManager->CancelOpenAction(Type());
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
    void FillScreen() { _background->SetSize(GetObject().Size()); }
    // A small wheel rolls in, and then the stage opens around it.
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
        auto prize = _prizes->Spin(_data->SpinWheelType, _data->IsFakePopup);
        _spinButton->SetActive(false);
        _closeButton->SetActive(!prize);
        if (!prize) return;
        _prize = *prize;
        _spinWheelController->StartSpin(_prize.WedgeId - 1);
    }
    void ShowReward() {
        _spinWheelController->FadeWedgesHighlight();
        _rewardItemDisplay->Setup(_prize.Reward);
        _specialRewardGlow->SetActive(_prize.WedgeId == 1);
        Play(FadeTo(_header, 0, 0.2f));
        _won->SetActive(true);
        _won->SetAlpha(0);
        Play(FadeTo(_won, 1, 0.3f).Ease(Ease::OutCubic));
        Play(Motion("pop", _rewardItemDisplay));
        SfxManager::PlayClip("wheel_win");
    }
    void Claim() {
        _claimButton->GetObject().SetLocked(true); // can be tapped once, and keeps its colour while the popup closes
        _rewards->CollectReward(_prize.Reward, _rewardItemDisplay->GetObject().WorldPosition(),
                                SpinWheelPrizes::SourceOf(_data->SpinWheelType), RewardPart::ViewOnly);
        PlayCloseSequence();
    }

    Ref<SpinWheelController> _spinWheelController;
    Ref<Button> _spinButton, _claimButton, _closeButton;
    Ref<Object> _header, _intro, _backgroundMask, _background, _won, _specialRewardGlow;
    Ref<ItemDisplayUI> _rewardItemDisplay;
    std::shared_ptr<SpinWheelPopupData> _data;
    SpinWheelPrize _prize;
    Inject<SpinWheelPrizes> _prizes;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(SpinWheelPopup)

} // namespace
