/*
 * Turns a lock request for a tag into Lock or Unlock calls on the controls whose providers are
 * registered for it. The single tags, the lists and the Except methods all end in Each, which gets
 * the operation as a pointer to member. No lock state is kept here, so a request reaches only the
 * controls that are registered at that moment.
 */
#include "Domains/Location/ViewLockService.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "engine/core/Log.h"

void ViewLockService::Each(LockTagType tag, Change change, const std::string& doing) {
    std::vector<LockTagType> tags{tag};
    // All is expanded to the enum's values, but the controls are still called with All itself. A
    // single tag without providers ends here, before anything is logged.
    if (tag == LockTagType::All) tags = EnumUtils<LockTagType>::GetValues();
    else if (Providers(tag).empty()) return;
    std::string name(EnumTableOf<LockTagType>().ByValue(int(tag))->Name);
    LogInfo(doing + name, "ViewLockService");
    for (auto one : tags)
        for (auto& provider : Providers(one))
            if (auto control = provider->Get(tag)) ((*control).*change)(tag);
}

void ViewLockService::Lock(LockTagType tag) { Each(tag, &ILockable::Lock, "Locking "); }
void ViewLockService::Unlock(LockTagType tag) { Each(tag, &ILockable::Unlock, "Unlocking "); }

void ViewLockService::Lock(const std::vector<LockTagType>& tags) {
    if (std::ranges::count(tags, LockTagType::All)) return Lock(LockTagType::All);
    for (auto tag : tags) Lock(tag);
}
void ViewLockService::Unlock(const std::vector<LockTagType>& tags) {
    if (std::ranges::count(tags, LockTagType::All)) return Unlock(LockTagType::All);
    for (auto tag : tags) Unlock(tag);
}

void ViewLockService::LockAllExcept(const std::vector<LockTagType>& tags) {
    Lock(LockTagType::All);
    // The exceptions are locked for a moment and then released, so a control that is also
    // registered under another tag ends unlocked. All is skipped because it would undo the first
    // step.
    for (auto tag : tags)
        if (tag != LockTagType::All) Unlock(tag);
}
void ViewLockService::UnlockAllExcept(const std::vector<LockTagType>& tags) {
    Unlock(LockTagType::All);
    for (auto tag : tags)
        if (tag != LockTagType::All) Lock(tag);
}
