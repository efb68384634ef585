#pragma once
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"

// Gives the lessons of the board's scene, one at a time. Whatever happens is only noted; lessons begin and end between
// frames, so none of them ever starts inside of another one's last step.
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
    void LeaveBehind(int32_t episode); // what is too late to be taught
    void CompleteAndSave(const std::string& key);
    Task<> ShowHowToPlay(); // as soon as the chest is closed

    std::vector<std::unique_ptr<BaseTutorialHandler>> _tutorialHandlers; // those not learnt yet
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
