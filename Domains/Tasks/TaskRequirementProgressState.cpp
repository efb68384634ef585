/*
 * Works out how far a task has come: completed or not, which items it still lacks and how ready it
 * is. The board is read only during construction, so a later change there needs a new object.
 */
#include "Domains/Data/Tasks/TaskRequirementProgressState.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"

TaskRequirementProgressState::TaskRequirementProgressState(const ::TaskRequirement& task,
                                                           const ITasksDataProvider& tasks,
                                                           const IGridDataProvider& board)
    : TaskRequirement(task), IsCompleted(tasks.IsTaskCompleted(task.OptionId)) {
    if (IsCompleted) return;
    auto groups = EnumerableExtensions::MapToFrequencyDictionary(task.NeededItemIds);
    size_t found = 0;
    // An item counts in full or not at all: with 2 of 3 on the board, all 3 are listed as needed.
    for (auto [id, count] : groups) {
        if (board.HasItem(id, count)) ++found;
        else NeededItemIds.insert(NeededItemIds.end(), size_t(count), id);
    }
    // Compares kinds of items, not pieces. A task without needs is Ready, since 0 equals 0.
    TaskReadyStatus = found == groups.size() ? ItemTaskReadyStatus::Ready
                      : found > 0            ? ItemTaskReadyStatus::PartiallyReady
                                             : ItemTaskReadyStatus::NotReady;
}
