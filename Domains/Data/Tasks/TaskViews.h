#pragma once
#include "Domains/Data/Items/ItemValues.h"

// The view of one item that a task needs.
class ITaskItemState {
public:
    virtual ~ITaskItemState() = default;
    virtual int32_t Collected() const = 0;
    virtual bool FullyCollected() const = 0;
    virtual const ::ItemConfig* ItemConfig() const = 0;
    // Returns true if there are enough. `onComplete` gets the same answer when the player sees it.
    virtual bool UpdateValue(int32_t collected, int32_t toBeCollected, bool isReset,
                             std::function<void(bool)> onComplete) = 0;
};

// The view of one task.
class ISubTask {
public:
    virtual ~ISubTask() = default;
    virtual int32_t OptionID() const = 0;
    virtual ItemDepartmentType TaskDepartmentType() const = 0;
    virtual bool Completed() const = 0;
    virtual Vec2 Origin() const = 0; // where in the world the rewards start
    virtual void InvalidateUiState(bool isInit) = 0;
};
