#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/SpinWheel/SpinWheelDataProvider.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "engine/core/Log.h"
#include "engine/scene/Motions.h"

namespace {

constexpr int WedgeCount = 8;
constexpr float WedgeAngle = 45, FullCircle = 360;

// The ring of bulbs: they twinkle, follow the wheel, and blink for the winner.
class SpinWheelLightsController : public Component {
public:
    void PlayIdleAnimation() { Play(Mode::Idle); }
    void PlaySpinFinishAnimation() { Play(Mode::Finale); }
    void TurnOnLightAtAngle(float degrees) {
        _mode = Mode::Running;
        float turned = std::fmod(std::fmod(degrees, FullCircle) + FullCircle, FullCircle);
        auto count = _lights.size();
        auto place = size_t(turned / FullCircle * float(count));
        _lights[(count - place) % count]->SetAlpha(1);
    }
    void Update(float seconds) override {
        _time += seconds;
        for (size_t i = 0; i < _lights.size(); ++i) _lights[i]->SetAlpha(AlphaOf(i, seconds));
    }
    DESIGN(Component, _lights)

private:
    enum class Mode { Idle, Running, Finale };
    static constexpr float IdleSeconds = 0.5f, BlinkSeconds = 0.4f, FadeSeconds = 0.4f;

    using Component::Play;
    void Play(Mode mode) {
        _mode = mode;
        _time = 0;
    }
    float AlphaOf(size_t light, float seconds) const {
        if (_mode == Mode::Running) return std::max(0.f, _lights[light]->Alpha() - seconds / FadeSeconds);
        if (_mode == Mode::Finale) return int(_time / BlinkSeconds) % 2 == 0 ? 1 : 0;
        return (light + size_t(_time / IdleSeconds)) % 3 == 0 ? 0 : 1;
    }

    std::vector<Ref<Object>> _lights; // clockwise from the top
    Mode _mode = Mode::Idle;
    float _time = 0;
};
COMPONENT(SpinWheelLightsController)

// Turns the wheel to the wedge that was drawn before.
class SpinWheelController : public Component {
public:
    Event<> OnSpinFinished;

    void Initialize(const std::vector<ItemRewardData>& rewards) {
        for (size_t i = 0; i < _wedges.size(); ++i) {
            _wedges[i]->SetActive(i < rewards.size());
            if (i < rewards.size()) _wedges[i]->Setup(rewards[i]);
        }
        _lightsController->PlayIdleAnimation();
    }
    void StartSpin(int targetIndex) {
        float wound = _windWedges * WedgeAngle, turns = std::floor(_spinDuration * _spinSpeed / FullCircle);
        SfxManager::PlayClip("wheel_wind");
        Play(Animate(0, wound, _windDuration, [this](float angle) { Turn(angle); })
                 .Ease(Ease::OutCubic)
                 .Call([] { SfxManager::PlayClip("wheel_start"); })
                 .Then(Animate(wound, WedgeAngle * float(targetIndex) - FullCircle * turns, _spinDuration,
                               [this](float angle) { Turn(angle); })
                           .Ease(Ease::OutCubic))
                 .OnDone([this] { Finish(); }));
    }
    DESIGN(Component, _wedgesContainer, _wedges, _lightsController, _pointer, _spinSpeed, _spinDuration, _windWedges,
           _windDuration)

private:
    void Turn(float angle) {
        _wedgesContainer->SetRotation(angle);
        _lightsController->TurnOnLightAtAngle(angle);
        int wedge = int(std::lround(angle / WedgeAngle));
        if (std::exchange(_wedgeAtTop, wedge) == wedge) return;
        SfxManager::PlayClip("wheel_tick");
        Play(TurnTo(_pointer, 15, 0.06f).Ease(Ease::OutCubic).Then(TurnTo(_pointer, 0, 0.1f).Ease(Ease::OutCubic)));
    }
    void Finish() {
        SfxManager::PlayClip("wheel_last_tick");
        _lightsController->PlaySpinFinishAnimation();
        After(GameSeconds(1), [this] { OnSpinFinished(); });
    }

    Ref<Object> _wedgesContainer, _pointer;
    std::vector<Ref<ItemDisplayUI>> _wedges;
    Ref<SpinWheelLightsController> _lightsController;
    float _spinSpeed = 450, _spinDuration = 4; // degrees a second, seconds
    float _windWedges = 0.75f, _windDuration = 1;
    int _wedgeAtTop = 0;
};
COMPONENT(SpinWheelController)

// One spin of a wheel that was earned. It counts as spun when its reward is claimed.
class SpinWheelPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::SpinWheel; }
    void Created() override {
        Listen(_spinButton->Clicked, &SpinWheelPopup::StartSpinWheel);
        Listen(_claimButton->Clicked, &SpinWheelPopup::Claim);
        Listen(_spinWheelController->OnSpinFinished, &SpinWheelPopup::ShowReward);
    }
    void Open() override { _popupManager->CancelOpenAction(Type()); } // nobody says which wheel
    void Open(PopupDataPtr data) override {
        _data = std::dynamic_pointer_cast<SpinWheelPopupData>(data);
        std::vector<ItemRewardData> rewards;
        if (_data)
            for (auto& wedge : _wheels->GetWedgesForWheel(_data->SpinWheelType))
                if (auto reward = RewardOf(wedge)) rewards.push_back(*reward);
        if (rewards.size() != WedgeCount) {
            LogError("A wheel needs eight rewards", "SpinWheelPopup");
            return _popupManager->CancelOpenAction(Type());
        }
        _spinWheelController->Initialize(rewards);
        _closeButton->SetActive(_data->IsFakePopup || _data->SpinWheelType == SpinWheelType::Premium);
        PopupUi::Open();
        SfxManager::PlayClip("wheel_appears");
        LogGameEvent("gs_opened", {{"gs_id", int32_t(_data->SpinWheelType)},
                                   {"trigger", _data->TriggerName.empty() ? "unknown" : _data->TriggerName}});
    }
    void Close() override {
        PopupUi::Close();
        _popupManager->DestroyPopup(Type());
    }
    DESIGN(PopupUi, _spinWheelController, _spinButton, _claimButton, _closeButton, _won, _rewardItemDisplay)

private:
    std::optional<ItemRewardData> RewardOf(const SpinWheelWedgeConfig& wedge) const {
        auto rewards = _rewards->GenerateRewardsListFor(wedge);
        return rewards.empty() ? std::nullopt : std::optional(rewards.front());
    }
    void StartSpinWheel() {
        auto wedge = _wheels->GetRandomWedgeForWheel(_data->SpinWheelType);
        _spinButton->SetActive(false);
        _closeButton->SetActive(!wedge);
        if (!wedge) return LogError("No wedge can win", "SpinWheelPopup");
        _wedgeId = wedge->WedgeId;
        _reward = *RewardOf(*wedge);
        _spinWheelController->StartSpin(_wedgeId - 1);
    }
    void ShowReward() {
        _rewardItemDisplay->Setup(_reward);
        _won->SetActive(true);
        _won->SetAlpha(0);
        Play(FadeTo(_won, 1, 0.3f).Ease(Ease::OutCubic));
        Play(Motion("pop", _rewardItemDisplay));
        SfxManager::PlayClip("wheel_win");
    }
    void Claim() {
        _claimButton->SetInteractable(false);
        LogGameEvent("gs_claimed", {{"gs_id", int32_t(_data->SpinWheelType)}, {"wedge_id", _wedgeId}});
        _rewards->CollectReward(_reward, _rewardItemDisplay->GetObject().WorldPosition(),
                                std::string(EnumTableOf<SpinWheelType>().ByValue(int(_data->SpinWheelType))->Name) +
                                    "_wheel",
                                _data->IsFakePopup ? RewardPart::ViewOnly : RewardPart::DataAndView);
        bool isEarned = _data->SpinWheelType == SpinWheelType::Ftue || _data->SpinWheelType == SpinWheelType::Episodes;
        if (isEarned && !_data->IsFakePopup)
            _playerBehavior->History().LasCompletedSpinEpisodeId = _tasksDataProvider->CurrentEpisodeId();
        _playerProgress->SaveProgress(SavePriority::High, "Wheel claimed");
        PlayCloseSequence();
    }

    Ref<SpinWheelController> _spinWheelController;
    Ref<Button> _spinButton, _claimButton, _closeButton;
    Ref<Object> _won;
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
