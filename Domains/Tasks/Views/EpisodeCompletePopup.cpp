#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Story/IStorylineService.h"
#include "Domains/Data/Tasks/EpisodeCompletePopupData.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdSlotButton.h"
#include "Domains/Data/Widgets/TMPTextParent.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Tasks/Views/TasksStateData.h"
#include "engine/core/Log.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Motions.h"

namespace {

// The chest at the end of an episode. It drops in, opens, and its things fly onto their cells. Both buttons end the
// episode, but only once.
class EpisodeCompletePopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::EpisodeComplete; }
    void Created() override {
        Listen(_closeButton->Clicked, [this] {
            _rewardAdButton->CancelSpin();
            Finish();
        });
        _rewardAdButton->Promise([rewards = _rewards](const ItemConfigAmount& won, Vec2 from) {
            rewards->CollectReward(won, from, "episode_complete");
        });
        Listen(_rewardAdButton->OnStopped, [this] { _closeButton->SetActive(false); });
        Listen(_rewardAdButton->BrokenOff, [this] { _closeButton->SetActive(true); });
        Listen(_rewardAdButton->Watched, &EpisodeCompletePopup::Finish);
        Listen(_rewardAdButton->AvailabilityChanged, [this](bool) { // a video may load late
            if (_data && _rewardAdButton->CanWin()) MakeRoom(true);
        });
        // The popup may be closed from elsewhere.
        Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
            if (type == Type() && !isOpen) _noLessons.reset();
        });
        _panelSize = _panel->GetObject().Size();
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override;
    void Close() override;
    DESIGN(PopupUi, _cells, _itemDisplayUI, _closeButton, _rewardAdButton, _bonusRoom, _chest, _closedChest, _openChest,
           _light, _episodeText, _completeTitle, _confetti, _completeEpisodeSound, _flightTime)

private:
    void ReportEpisode();
    void MakeRoom(bool forBonus) { _panel->GetObject().SetSize(_panelSize + Vec2(0, forBonus ? _bonusRoom : 0)); }
    void MakeCells();
    Task<> OpenChest();
    float FlyOut();
    void Finish();
    void LetFly(const std::vector<ItemConfigAmount>& wonItems);

    Ref<Object> _cells, _chest, _closedChest, _openChest, _light;
    Ref<Button> _closeButton;
    Ref<RewardedAdSlotButton> _rewardAdButton;
    float _bonusRoom = 360; // the panel grows by this for the bonus
    Vec2 _panelSize;        // without the bonus
    Ref<TMPTextParent> _episodeText;
    Ref<Object> _completeTitle, _confetti;
    std::string _itemDisplayUI; // a template
    std::string _completeEpisodeSound;
    float _flightTime = 1.2f; // seconds until the things have reached the gifts; the next story waits for that

    std::shared_ptr<EpisodeCompletePopupData> _data; // null when the chest is collected
    std::vector<Ref<ItemDisplayUI>> _items;
    SharedLock _noLessons;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IItemsRewardsController> _rewards;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IStorylineService> _storylineService;
};

void EpisodeCompletePopup::Open(PopupDataPtr data) {
    auto chest = std::dynamic_pointer_cast<EpisodeCompletePopupData>(data);
    if (!chest) return _popupManager->CancelOpenAction(Type());
    if (PopupActive()) return;
    PopupUi::Open();
    if (!PopupActive()) return;
    _data = chest;
    _noLessons = _ftueDataProvider->BlockFtues();
    _episodeText->SetText(chest->EpisodeName);
    if (_data->TaskController) ReportEpisode();
    MakeRoom(_rewardAdButton->CanWin());
    MakeCells();
    OpenChest().Forget();
}

// CurrentEpisodeId() is still the finished episode.
void EpisodeCompletePopup::ReportEpisode() {
    static constexpr const char* FirstLessonsComplete = "FTUE_first_episode_complete";
    int32_t episode = _tasksDataProvider->CurrentEpisodeId();
    if (episode == 2) _playerProgress->SaveProgress(SavePriority::Low, "Episode 2 completed", true);
    if (episode != 1) return;
    _tasksDataProvider->CompleteByKey(PlayerCommonKeys::FirstEpisodeComplete);
    if (_ftueDataProvider->IsCompletedKey(FirstLessonsComplete)) return;
    _ftueDataProvider->CompleteByKey(FirstLessonsComplete);
    LogGameEvent(FirstLessonsComplete);
}

// ---- what the player sees

void EpisodeCompletePopup::MakeCells() {
    for (auto& item : std::exchange(_items, {})) Destroy(item);
    for (auto& won : _data->WonItems) {
        if (!won.ItemConfigData) continue;
        auto cell = Instantiate<ItemDisplayUI>(_itemDisplayUI, _cells);
        cell->Setup(won.Count, won.ItemConfigData->ID);
        cell->GetObject().SetAlpha(0);
        _items.push_back(cell);
    }
    if (!_items.empty()) _items.back()->GetObject().Get<Image>()->SetPicture(FindPicture("reward-best"));
}

Task<> EpisodeCompletePopup::OpenChest() {
    static constexpr float PanelAppears = 0.2f;
    for (auto& later : {_openChest, _light, _confetti, _completeTitle, Ref<Object>(&_episodeText->GetObject()),
                        Ref<Object>(&_closeButton->GetObject()), Ref<Object>(&_rewardAdButton->GetObject())})
        later->SetActive(false);
    _closedChest->SetActive(true);
    Play(Motion("chestDrops", _chest, PanelAppears));
    co_await RealSeconds(PanelAppears);
    SfxManager::PlayClip("chest_open"); // begins early, so that the lid opens in the sound and in the picture at once
    co_await RealSeconds(0.35f);
    co_await Play(Motion("chestShakes", _chest));
    SfxManager::PlayClip(_completeEpisodeSound);
    _closedChest->SetActive(false);
    _openChest->SetActive(true);
    _light->SetActive(true);
    _confetti->SetActive(true);
    Play(Motion("lidOpens", _openChest));
    Play(Motion("lightAppears", _light));
    _episodeText->SetActive(true);
    _episodeText->PlayLetterByLetterPunchScale(0.3f, 0.04f);
    co_await GameSeconds(FlyOut());
    _completeTitle->SetActive(true);
    Play(Motion("pop", _completeTitle));
    _closeButton->SetActive(true);
    Play(Motion("rises", _closeButton));
    _rewardAdButton->InitiateSpin();
}

float EpisodeCompletePopup::FlyOut() { // returns the seconds until the last thing has landed
    static constexpr float Apart = 0.08f, Flight = 0.33f;
    Layout::RebuildAll();
    float after = 0;
    for (auto& item : _items) {
        Vec2 home = item->GetObject().Position();
        item->GetObject().SetWorldPosition(_chest->WorldPosition());
        Play(Motion("rewardBursts", item, after));
        Play(FadeTo(item, 1, 0.05f).Delay(after));
        Play(MoveTo(item, home, Flight).Ease(Ease::OutBack).Delay(after));
        after += Apart;
    }
    return after + Flight;
}

// ---- the end

void EpisodeCompletePopup::Finish() {
    auto data = std::exchange(_data, nullptr);
    if (!data) return;
    LogInfo("Episode complete popup closed", "EpisodeCompletePopup");
    ClosePopup();
    After(RealSeconds(_flightTime), [this] { Close(); });
    if (data->TaskController) {
        data->TaskController->FinishedAllTasks();
        LetFly(data->WonItems);
    }
    for (auto& item : _items) item->SetActive(false);
    BoardObserver::FireEvent(BoardEvent::BoardUpdated);
}

void EpisodeCompletePopup::LetFly(const std::vector<ItemConfigAmount>& wonItems) {
    auto cell = _items.begin();
    for (auto& won : wonItems)
        if (won.ItemConfigData)
            _rewards->CollectReward(won, (*cell++)->GetObject().WorldPosition(), "episode_complete",
                                    RewardPart::ViewOnly);
}

void EpisodeCompletePopup::Close() {
    PopupUi::Close();
    _storylineService->TryHandleStorylineWithTrigger(StoryTriggerType::EpisodeStarted,
                                                     _tasksDataProvider->CurrentEpisodeId());
    _popupManager->DestroyPopup(Type()); // the next chest is a new object
}
COMPONENT(EpisodeCompletePopup)

} // namespace

void OpenEpisodeChest(ITaskController& taskController) {
    Inject<IPopupManager> popups;
    auto* episode = Inject<ITasksDataProvider>()->CurrentEpisodeConfig();
    if (!episode || !taskController.IsEpisodeComplete() || popups->IsPresentingPopupOfType(PopupType::EpisodeComplete))
        return;
    popups->ClosePopup(PopupType::EpisodeProgress);
    auto data =
        std::make_shared<EpisodeCompletePopupData>(episode->TaskRewards, episode->EpisodeNameDisplay, &taskController);
    popups->PresentAbove(PopupType::EpisodeComplete, data);
}
