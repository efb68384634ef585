#pragma once
#include <functional>
#include <memory>

// Keeps something switched off as long as somebody holds it, and ends with its holder: nothing has to be switched on
// again, however a lesson is cut short.
using SharedLock = std::shared_ptr<const void>;

// What can be switched off by several at once: `_lock = closet->SpawnsBlocked.Hold()`, and true while anybody does.
class SharedLocks {
public:
    using Changed = std::function<void(bool)>; // told when it begins and ends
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
