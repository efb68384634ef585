#pragma once
#include "Domains/Data/Location/IViewLocationService.h"

ENUM(LockTagType, All = -1, None, Navigation, Gifts, SketchBook, Storage, Task, Store, Energy, Gems, Coins, Stars,
     Settings, PiggyBank, StoreClose, EpisodeBar, TaskInfo, SketchBookClose, Hud, TidyUp, DailyChallenge, SpinWheel)

class ILockable {
public:
    virtual ~ILockable() = default;
    virtual void Lock(LockTagType tag) = 0;
    virtual void Unlock(LockTagType tag) = 0;
};

// A control that can be locked.
class IViewLockProvider : public IViewProvider<LockTagType, Ref<ILockable>>, public ILockable {};
using IViewLockSubscriber = IViewLocationSubscriber<LockTagType, Ref<ILockable>>;

// Switches off buttons and panels by their tags. Locks aren't counted, so the last call wins. A control that appears
// later isn't locked.
class IViewLockService : public IViewLocationService<LockTagType, Ref<ILockable>>, public ILockable {
public:
    using ILockable::Lock;
    using ILockable::Unlock;
    virtual void Lock(const std::vector<LockTagType>& tags) = 0;
    virtual void LockAllExcept(const std::vector<LockTagType>& tags) = 0;
    virtual void Unlock(const std::vector<LockTagType>& tags) = 0;
    virtual void UnlockAllExcept(const std::vector<LockTagType>& tags) = 0; // locks the given tags
};
