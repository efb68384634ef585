#pragma once
#include "Domains/Data/Items/ItemValues.h"

// One wanted item of a task, as a view shows it.
class ITaskItemState {
public:
    virtual ~ITaskItemState() = default;
    virtual int32_t Collected() const = 0;
    virtual bool FullyCollected() const = 0;
    virtual const ::ItemConfig* ItemConfig() const = 0;
    // True when all are there; `onComplete` hears it as soon as the player sees it.
    virtual bool UpdateValue(int32_t collected, int32_t toBeCollected, bool isReset,
                             std::function<void(bool)> onComplete) = 0;
};

// One task, as a view shows it.
class ISubTask {
public:
    virtual ~ISubTask() = default;
    virtual int32_t OptionID() const = 0;
    virtual ItemDepartmentType TaskDepartmentType() const = 0;
    virtual bool Completed() const = 0;
    virtual Vec2 Origin() const = 0; // in the world: its rewards fly from here
    virtual void InvalidateUiState(bool isInit) = 0;
};
