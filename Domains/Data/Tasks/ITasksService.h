#pragma once

class ITasksService {
public:
    virtual ~ITasksService() = default;
    virtual void SetupTasksDataFromEpisode() = 0; // chooses the items that the tasks need
};
