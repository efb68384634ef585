#pragma once
#include "Domains/Data/Common/ISavedDataLoader.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Tasks/ITaskController.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/Tasks/ITasksService.h"

struct GameState;

// Makes the episodes playable. The configuration says "a shirt of rank 3", and TasksService finds the item. If several
// items fit, each start of the game chooses another one.
class TasksService : public Service,
                     public SheetLoader<TasksConfigurationParser>,
                     public ITasksService,
                     public ITaskControllerFactory,
                     public ISavedDataLoader<GameState> {
public:
    void LoadSavedData(GameState&) override { SetupTasksDataFromEpisode(); } // before the player's own tasks arrive
    void SetupTasksDataFromEpisode() override;
    std::unique_ptr<ITaskController> CreateTaskController(IGridView* gridView) override;

private:
    void TakeConfiguration(TasksConfiguration configuration, const IRemoteConfiguration*) override;
    EpisodeConfig BuildEpisode(const EpisodeSettings& settings) const;
    TaskRequirement BuildTask(const TaskSetting& setting) const;
    ItemConfigs FindWantedItems(const TaskSetting& setting, size_t index) const;

    TasksConfiguration _config;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ITasksDataProvider> _tasksDataProvider;
};
