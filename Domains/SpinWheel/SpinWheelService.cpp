#include "Domains/SpinWheel/SpinWheelService.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/SpinWheel/SpinWheelEvent.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"

void SpinWheelService::Start() {
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, &SpinWheelService::OnEpisodeStarted);
    ItemObserver::AddListener<ItemEvent::ItemTap>(this, [this](const GridItemPtr& item) { _described = item; });
    Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
        if (type == PopupType::SpinWheel && !isOpen) TellTheWay(false);
    });
}

bool SpinWheelService::CanShowWheel() const {
    return IsLoaded() && _wheels->IsWheelDue() && !_popupManager->IsPresentingPopupOfType(PopupType::SpinWheel);
}

void SpinWheelService::BringDueWheel(Interruption what) {
    if (_coming.Done()) _coming = AwaitMoment(what);
}

Task<> SpinWheelService::AwaitMoment(Interruption what) {
    while (CanShowWheel() && !_moment->Take(what)) co_await NextFrame();
    ShowDueWheel();
}

void SpinWheelService::ShowDueWheel() {
    if (!CanShowWheel()) return;
    _popupManager->PresentPopup(
        PopupType::SpinWheel,
        std::make_shared<SpinWheelPopupData>(_wheels->CurrentProgression()->SpinWheelType, "episode_started"));
}

void SpinWheelService::OnEpisodeStarted(int32_t episode) {
    if (!IsLoaded() || !_wheels->IsSpinWheelEnabled()) return;
    auto step = _wheels->CurrentProgression();
    bool isNew = step && step->SpinWheelType == SpinWheelType::Ftue && episode == step->StartEpisodeId;
    if (_wheels->IsWheelDue()) BringDueWheel(Interruption::Follows);
    else if (isNew || (step && episode == step->AlertEpisodeId)) TellTheWay(!isNew);
    else SpinWheelObserver::FireEvent<SpinWheelEvent::SpinWheelUpdate>(step);
}

void SpinWheelService::TellTheWay(bool isAlert) {
    _telling.Cancel();
    _telling = TellWhenFree(isAlert);
}

// The episode's story goes first. If it waited for the small popup, it would interrupt players who have begun to play.
// The small popup covers the description of the selected thing, so it also waits until nothing is selected.
Task<> SpinWheelService::TellWhenFree(bool isAlert) {
    static constexpr int FramesForStory = 10;
    auto isDescribing = [this] {
        return _described && _described == _board->SelectedItem() &&
               _sceneDataProvider->CurrentScene() == SceneType::BoardScene;
    };
    co_await GameSeconds(1.5f); // the story begins when the episode's rewards have landed
    for (int free = 0; free < FramesForStory; co_await NextFrame())
        free = _moment->Take(Interruption::Follows) ? free + 1 : 0;
    while (isDescribing()) co_await NextFrame(); // without Take, which would hold up offers for the whole episode
    if (!_wheels->IsWheelDue()) Tell(isAlert);
}

// On the board, a small popup shows the progress to the next wheel. In the studio, the wheel's icon does.
void SpinWheelService::Tell(bool isAlert) {
    auto step = _wheels->CurrentProgression();
    if (!step) SpinWheelObserver::FireEvent<SpinWheelEvent::SpinWheelUpdate>(step);
    else if (_sceneDataProvider->CurrentScene() == SceneType::BoardScene)
        _popupManager->PresentPopup(PopupType::SpinWheelAlert, std::make_shared<SpinWheelMessagePopupData>(
                                                                   *step, _episode->CurrentEpisodeId(), isAlert));
    else if (isAlert) SpinWheelObserver::FireEvent<SpinWheelEvent::SpinWheelAlert>(*step);
    else SpinWheelObserver::FireEvent<SpinWheelEvent::SpinWheelUnlocked>(*step);
}
