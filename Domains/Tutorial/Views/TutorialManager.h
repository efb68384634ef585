#pragma once
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"

// Teaches the lessons on the board, one at a time. Events only set a flag; lessons begin and end between frames, so
// that no lesson starts inside the last step of another one.
class TutorialManager : public Component {
public:
    void Created() override;
    void Update(float seconds) override;
    void Destroyed() override;
    bool StartTutorial(BaseTutorialHandler& lesson);

private:
    void AddTutorialHandlers();
    void TryRetriggerAllTutorials();
    void EndTutorial(bool learnt);
    void LeaveBehind(int32_t episode); // lessons that come too late count as learnt
    void EndBasics(int32_t completedEpisode);
    void CompleteAndSave(const std::string& key);
    Task<> ShowHowToPlay(); // shows it once nothing else is open

    // The lessons that the player hasn't learnt yet.
    std::vector<std::unique_ptr<BaseTutorialHandler>> _tutorialHandlers;
    BaseTutorialHandler* _active = nullptr;
    std::optional<Task<bool>> _teaching;
    bool _boardIsSetup = false, _looksAgain = false;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<IPlayerDataManager> _playerDataManager;
    Inject<IPlayerSaveManager> _playerProgress;
};
