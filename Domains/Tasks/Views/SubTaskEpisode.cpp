#include "Domains/Tasks/Views/SubTaskEpisode.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void SubTaskEpisode::Start() {
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, &SubTaskEpisode::ShowEpisode);
    TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, [this](const TaskCompleteData&) { ShowProgress(); });
    if (_button) Listen(_button->Clicked, &SubTaskEpisode::ShowEpisodeProgressPopup);
    Refresh();
}

void SubTaskEpisode::ShowEpisode(const int32_t& episode) {
    _episodeText->SetText(_titlePrefix + std::to_string(episode));
    ShowProgress();
}

void SubTaskEpisode::ShowProgress() {
    auto* episode = _tasksDataProvider->CurrentEpisodeConfig();
    if (!episode) // after the last episode
        return UiEventsObserver::FireEvent<UIEvents::UiPopOutElementToggle>(PopUpElementType::EpisodeBar, false);
    size_t all = episode->TaskRequirements.size(), done = _tasksDataProvider->CompletedTasks().size();
    _progressUi->SetActive(all > 0);
    if (all == 0) return;
    _progressText->SetText(Format("%zu/%zu", done, all));
    if (_progressBar) _progressBar->MoveTo(float(done) / float(all));
    else Play(FillTo(_progressFill, float(done) / float(all), 0.5f).Ease(Ease::OutSine));
    if (!_allDone || _allDone->Active() == (done == all)) return;
    _allDone->SetActive(done == all);
    if (done == all) Play(Motion("lightAppears", _allDone, 0.5f));
}

void SubTaskEpisode::ShowEpisodeProgressPopup() {
    using enum PopupType;
    if (!_ftueDataProvider->ActiveFtue().empty() ||
        _popupManager->IsPresentingAnyPopupOfTypes({EpisodeComplete, EpisodeProgress}))
        return;
    _popupManager->PresentAbove(EpisodeProgress);
}
COMPONENT(SubTaskEpisode)
