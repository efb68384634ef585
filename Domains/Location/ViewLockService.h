/*
 * Adds locking by tag to the registry of providers that it inherits. The public methods lead to
 * the private Each, directly or through one another, so a change there affects all of them.
 */
#pragma once
#include "Domains/Data/Location/IViewLockService.h"
#include "Domains/Location/ViewLocationService.h"

class ViewLockService : public ViewLocationService<LockTagType, Ref<ILockable>, IViewLockService> {
public:
    void Lock(LockTagType tag) override;
    void Unlock(LockTagType tag) override;
    void Lock(const std::vector<LockTagType>& tags) override;
    void LockAllExcept(const std::vector<LockTagType>& tags) override;
    void Unlock(const std::vector<LockTagType>& tags) override;
    void UnlockAllExcept(const std::vector<LockTagType>& tags) override;

private:
    using Change = void (ILockable::*)(LockTagType);
    /* `change` is the ILockable method to call, and `doing` is the start of the log line,
       including its last space. */
    void Each(LockTagType tag, Change change, const std::string& doing);
};
