#pragma once
#include "engine/core/Clock.h"
#include "engine/core/Errors.h"
#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

class Owner;
class Tween;
class Running;
template <class... A> class Event;

// After waiting for its frame, the game finds the processor's caches cold. A loop over objects in scattered memory
// should fetch the ones ahead, so that their memory loads while it works on this one.
constexpr size_t FetchAhead = 4;
inline void Fetch(const void* memory, size_t bytes) {
    for (size_t at = 0; at < bytes; at += 64) __builtin_prefetch(static_cast<const char*>(memory) + at);
}

// Identifies one owner for ever, even after it is gone.
struct LifeId {
    uint32_t Slot = 0, Generation = 0;
    bool operator==(const LifeId&) const = default;
};
struct LifeSlot {
    uint32_t Generation = 1;
    bool Alive = false;
};
extern LifeSlot* LifeSlots;
inline bool IsAlive(LifeId id) { return LifeSlots[id.Slot].Generation == id.Generation && LifeSlots[id.Slot].Alive; }
inline bool HasMemory(LifeId id) { return LifeSlots[id.Slot].Generation == id.Generation; }
[[noreturn]] void MissingReference(std::string_view type);

// A checked pointer to an object that can be destroyed. It is false from that moment on. -> stays safe until the end of
// that frame, so a handler may finish after destroying its own object. Later it throws "missing Button".
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U* target) : _target(target), _life(target ? target->Life() : LifeId{}) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& o) : _target(o._target), _life(o._life) {}
    Ref(T* target, LifeId life) : _target(target), _life(life) {} // for an interface that doesn't derive from Owner

    explicit operator bool() const { return _target && IsAlive(_life); }
    T* operator->() const {
        if (!_target || !HasMemory(_life)) MissingReference(TypeName<T>());
        return _target;
    }
    T& operator*() const { return *operator->(); }
    T* Get() const { return *this ? _target : nullptr; } // don't store the pointer
    template <class U> bool operator==(const Ref<U>& o) const { return Get() == o.Get(); }
    LifeId Life() const { return _life; }

private:
    template <class U> friend class Ref;
    T* _target = nullptr;
    LifeId _life;
};
template <class U> Ref(U*) -> Ref<U>;

// Node of a ring that unhooks itself.
struct Link {
    Link *Previous = this, *Next = this;
    Link() = default;
    Link(const Link&) = delete;
    ~Link() { Unlink(); }
    void Unlink() {
        Previous->Next = Next;
        Next->Previous = Previous;
        Previous = Next = this;
    }
    void InsertBefore(Link& o) {
        Unlink();
        Previous = o.Previous;
        Next = &o;
        o.Previous->Next = this;
        o.Previous = this;
    }
    bool Empty() const { return Next == this; }
};

// Base of components, services and any other object that waits, listens or animates. All of that ends silently with the
// object. A lambda given to Listen, After or Play may use this owner's `this`. Capture other objects as a Ref.
class Owner {
public:
    Owner();
    virtual ~Owner();
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    LifeId Life() const { return _life; }
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);

    template <class... A, class F> void Listen(Event<A...>& event, F handler);
    // Adding the same member function twice has no effect. It may leave out the arguments, and it may be a task.
    template <class... A, class R, class C, class... B> void Listen(Event<A...>& event, R (C::*handler)(B...));
    template <class... A, class R, class C, class... B> void Unlisten(Event<A...>& event, R (C::*handler)(B...));
    template <class... A> void Unlisten(Event<A...>& event); // removes all handlers of this owner

    Running After(Time delay, std::function<void()> call);
    Running Play(Tween tween);
    void StopTweens();
    void StopTasks();

protected:
    friend class World;
    friend class Services;
    friend void Retire(std::unique_ptr<Owner> owner);
    void MarkDead(); // each Ref to this owner is false from now on
private:
    friend struct TaskBase;
    LifeId _life;
    Link _tasks;
};

// For a rule that ends itself inside one of its own handlers. To everybody else it is gone at once, but its memory
// stays until the end of the frame, like that of a destroyed object.
void Retire(std::unique_ptr<Owner> owner);
void BuryRetired(); // runs at the end of each frame

} // namespace engine
