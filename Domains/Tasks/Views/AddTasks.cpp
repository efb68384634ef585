#include "Domains/Tasks/AdsBetweenOrders.h"
#include "Domains/Tasks/TasksDataProvider.h"
#include "Domains/Tasks/TasksService.h"

void AddTasks(Services& services) {
    services
        .Add<TasksDataProvider, ITasksDataProvider, ICurrentEpisode, INeededItems, ISavedDataLoader<TasksSaveData>>();
    services
        .Add<TasksService, IRemoteConfigLoader, ITasksService, ITaskControllerFactory, ISavedDataLoader<GameState>>();
    services.Add<AdsBetweenOrders>();
}
