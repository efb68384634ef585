#pragma once
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Story/IStorylineDataProvider.h"
#include "Domains/Data/Story/IStorylineService.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

#include <deque>

// Finds the story for a moment of the game, and shows it as soon as nothing is in the way. If the game ends before, the
// story comes when the board opens next time.
class StorylineService : public Service,
                         public SheetLoader<StorylineConfigurationParser>,
                         public IStorylineService,
                         public IAppLaunchHandler {
public:
    bool TryHandleStorylineWithTrigger(StoryTriggerType trigger, std::optional<int32_t> value, StoryEnd end) override;
    void TryHandleAppLaunch() override;
    void Tick(float seconds) override;

private:
    struct Story {
        StoryTriggerConfig Trigger;
        std::vector<StoryEnd> Ends;
        bool IsWaitLogged = false;
        bool Told = false; // its popup is open
    };
    void TakeConfiguration(StorylineConfiguration configuration, const IRemoteConfiguration*) override;
    bool IsMoment(const StoryTriggerConfig& trigger) const;
    void Await(const StoryTriggerConfig& trigger, StoryEnd end);
    bool IsItsTurn(const Story& story);
    void LogWaiting();
    void Tell(Story& story);
    void End(int32_t storyId);

    std::deque<Story> _stories; // the first one is being told or comes next
    Inject<IStorylineDataProvider> _storylineDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<ISketchBookDataProvider> _sketchBookDataProvider;
    Inject<IPlayerBehavior> _playerBehavior;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
};
