#pragma once
#include <variant>

// The key of a group of movements: an object or a name.
class TweenKey {
public:
    TweenKey(Owner* owner) : _key(owner->Life()), _owner(owner) {}
    template <class T> TweenKey(const Ref<T>& owner) : _key(owner.Life()), _owner(owner.Get()) {}
    TweenKey(std::string name) : _key(std::move(name)) {}
    TweenKey(const char* name) : TweenKey(std::string(name)) {}
    bool IsName() const { return _key.index() == 1; }
    Owner* Of() const { return _owner.Get(); } // null for a name, or if the object is destroyed
    bool operator==(const TweenKey& o) const { return _key == o._key; }

private:
    std::variant<LifeId, std::string> _key;
    Ref<Owner> _owner;
};

// Groups movements by a key, to stop them together. A movement ends with its owner anyway. This is for stopping it
// earlier, and for movements of several owners.
class ITweenManager {
public:
    virtual ~ITweenManager() = default;
    virtual void RegisterTween(const TweenKey& key, Running tween) = 0;
    virtual void RegisterDelayedCall(const TweenKey& key, float realSeconds, std::function<void()> onComplete) = 0;
    virtual void UnregisterTween(const TweenKey& key, const Running& tween) = 0;
    virtual bool IsKeyRegistered(const TweenKey& key) const = 0; // true while one of its movements runs
    // If `complete` is true, the movements jump to their end.
    virtual void KillTweensFor(const TweenKey& key, bool complete = false) = 0;
    virtual void ClearAllTweens() = 0;
};
