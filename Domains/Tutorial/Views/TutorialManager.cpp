#include "Domains/Tutorial/Views/TutorialManager.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/GameBoard/Views/GameManager.h"
#include "engine/core/Log.h"

static constexpr const char* HowToPlayIsDue = "how_to_play_is_due"; // saved, in case the game ends before the popup

static void LogStep(const std::string& key, const char* what) {
    LogInfo("FTUE: " + key + " " + what, "TutorialManager");
}

void TutorialManager::Created() {
    auto look = [this](auto&&...) { _looksAgain = true; };
    Listen(GameManager::OnSetupReference, [this](Ref<GameManager>) { AddTutorialHandlers(); });
    Listen(_tasksDataProvider->OnActiveEpisodeChanged, look);
    Listen(_popupManager->OnToggleAnyPopupUi, look);
    Listen(_ftueDataProvider->OnFtuesBlocked, look);
    Listen(_ftueDataProvider->OnFtueKeyCompleted, look);
    BoardObserver::AddListener<BoardEvent::BoardUpdated>(this, look);
    TasksObserver::AddListener<TaskEvent::EpisodeCompleted>(this, &TutorialManager::EndBasics);
}

void TutorialManager::AddTutorialHandlers() {
    for (auto* factory : Services::All<TutorialFactory>())
        if (!_ftueDataProvider->IsCompletedKey(factory->Key())) {
            _tutorialHandlers.push_back(factory->MakeHandler(*this));
            _ftueDataProvider->ClearTriggerableFtue(factory->Key()); // registered by the previous board
        }
    _boardIsSetup = _looksAgain = true;
    if (_ftueDataProvider->IsCompletedKey(HowToPlayIsDue)) ShowHowToPlay().Forget();
    static const std::string begun = "FTUE_tutorial_started";
    if (!_playerDataManager->IsFirstSession() || _ftueDataProvider->IsCompletedKey(begun)) return;
    LogGameEvent(begun);
    _ftueDataProvider->CompleteByKey(begun);
}

void TutorialManager::Destroyed() {
    if (_active) EndTutorial(false);
    _tutorialHandlers.clear();
}

void TutorialManager::Update(float) {
    if (!_boardIsSetup) return;
    if (_looksAgain) LeaveBehind(_tasksDataProvider->CurrentEpisodeId());
    if (_active && !_teaching) _teaching = _active->Teach();
    if (_active && _teaching->Done()) EndTutorial(_teaching->State()->Value.value_or(false));
    if (!_active && std::exchange(_looksAgain, false)) TryRetriggerAllTutorials();
}

// ---- which lesson begins

void TutorialManager::TryRetriggerAllTutorials() {
    std::erase_if(_tutorialHandlers, [this](auto& lesson) { return _ftueDataProvider->IsCompletedKey(lesson->Key()); });
    bool free = !_popupManager->IsPresentingAnyPopup();
    for (auto& lesson : _tutorialHandlers) {
        if (!lesson->CanTryToTriggerTutorial(_tasksDataProvider->CurrentEpisodeId())) continue;
        if (!_ftueDataProvider->IsTriggerableFtue(lesson->Key())) {
            _ftueDataProvider->RegisterTriggerableFtue(lesson->Key());
            LogStep(lesson->Key(), "can trigger");
            lesson->SetTriggers();
        }
        if (free && lesson->IsItsMoment() && StartTutorial(*lesson)) return;
    }
}

bool TutorialManager::StartTutorial(BaseTutorialHandler& lesson) {
    if (_ftueDataProvider->AreFtuesBlocked() || !_ftueDataProvider->CanActivateFtue(lesson.Key())) return false;
    _active = &lesson;
    _ftueDataProvider->SetActiveFtue(lesson.Key());
    lesson._scope = std::make_unique<LessonScope>();
    LogStep(lesson.Key(), "should start");
    return true;
}

void TutorialManager::EndTutorial(bool learnt) {
    static constexpr float Pause = 1; // seconds before a cancelled lesson is tried again
    auto& lesson = *std::exchange(_active, nullptr);
    _teaching.reset();
    lesson.StopTasks();
    lesson._scope.reset();
    LogStep(lesson.Key(), learnt ? "finished" : "was canceled");
    if (learnt) {
        CompleteAndSave(lesson.Key());
        lesson.Learnt();
    }
    _ftueDataProvider->SetActiveFtue("");
    _looksAgain = learnt;
    if (!learnt) After(GameSeconds(Pause), [this] { _looksAgain = true; });
}

// The key is also the name of the event.
void TutorialManager::CompleteAndSave(const std::string& key) {
    LogGameEvent(key);
    _ftueDataProvider->CompleteByKey(key);
    _playerProgress->SaveProgress(SavePriority::High, "Complete FTUE");
}

// ---- the end of the basic lessons

void TutorialManager::LeaveBehind(int32_t episode) {
    if (_active && _active->IsOver(episode)) EndTutorial(false);
    for (auto& lesson : _tutorialHandlers)
        if (lesson->IsOver(episode)) _ftueDataProvider->CompleteByKey(lesson->Key());
    EndBasics(episode - 1);
}

void TutorialManager::EndBasics(int32_t completedEpisode) {
    static constexpr int32_t LastWithThem = 2;
    if (completedEpisode < LastWithThem || _ftueDataProvider->FinishedTutorial()) return;
    _ftueDataProvider->CompleteByKey(HowToPlayIsDue);
    CompleteAndSave(IFtueDataProvider::TutorialEndKey);
    ShowHowToPlay().Forget();
}

Task<> TutorialManager::ShowHowToPlay() {
    do co_await NextFrame();
    while (!_moment->Take(Interruption::Follows));
    _ftueDataProvider->ResetByKey(HowToPlayIsDue);
    _popupManager->PresentPopup(PopupType::HowToPlay);
}

COMPONENT(TutorialManager)
