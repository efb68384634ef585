#pragma once
#include <functional>
#include <memory>

// Keeps a feature switched off as long as anybody holds the lock. It ends with its holder, so nobody has to switch the
// feature on again, even if a lesson is interrupted.
using SharedLock = std::shared_ptr<const void>;

// A feature that several owners can switch off at the same time: `_lock = closet->SpawnsBlocked.Hold()`. It is true
// while anybody holds a lock.
class SharedLocks {
public:
    using Changed = std::function<void(bool)>; // called with the first lock and after the last
    explicit SharedLocks(Changed changed = {}) : _changed(std::move(changed)) {}
    explicit operator bool() const { return !_held.expired(); }

    [[nodiscard]] SharedLock Hold() {
        if (auto held = _held.lock()) return held;
        SharedLock lock(new char, [changed = _changed](const char* anything) {
            delete anything;
            if (changed) changed(false);
        });
        _held = lock;
        if (_changed) _changed(true);
        return lock;
    }

private:
    Changed _changed;
    std::weak_ptr<const void> _held;
};
