#include "engine/core/Owner.h"
#include "engine/core/Task.h"
#include <memory_resource>
#include <stdexcept>
#include <string>

namespace engine {

static constinit LifeSlot nobody; // slot 0: never alive
constinit LifeSlot* LifeSlots = &nobody;

static std::vector<LifeSlot>& Slots() { // never freed, because owners may outlive all other statics
    static auto& slots = *new std::vector<LifeSlot>(1);
    return slots;
}
static std::vector<uint32_t>& FreeSlots() {
    static auto& free = *new std::vector<uint32_t>;
    return free;
}

void MissingReference(std::string_view type) { throw std::runtime_error("missing " + std::string(type)); }

Owner::Owner() {
    auto& slots = Slots();
    auto& free = FreeSlots();
    if (free.empty()) {
        free.push_back(uint32_t(slots.size()));
        slots.emplace_back();
        LifeSlots = slots.data();
    }
    _life.Slot = free.back();
    free.pop_back();
    auto& slot = slots[_life.Slot];
    _life.Generation = slot.Generation;
    slot.Alive = true;
}

Owner::~Owner() {
    MarkDead();
    StopTasks();
    ++LifeSlots[_life.Slot].Generation;
    FreeSlots().push_back(_life.Slot);
}

// The pool places owners of the same size side by side. After the wait for a frame, the caches are cold, and memory
// that is read in a row loads several times faster. The address sanitizer only works with separate allocations.
static std::pmr::memory_resource& Pool() {
#if __has_feature(address_sanitizer)
    return *std::pmr::new_delete_resource();
#else
    static auto& pool = *new std::pmr::unsynchronized_pool_resource; // never freed, like the slots
    return pool;
#endif
}
void* Owner::operator new(size_t size) { return Pool().allocate(size); }
void Owner::operator delete(void* memory, size_t size) { Pool().deallocate(memory, size); }

void Owner::MarkDead() { LifeSlots[_life.Slot].Alive = false; }

void Owner::StopTasks() {
    while (!_tasks.Empty()) static_cast<TaskBase*>(_tasks.Next)->Cancel();
}

static std::vector<std::unique_ptr<Owner>>& Retired() { // never freed, like the slots
    static auto& retired = *new std::vector<std::unique_ptr<Owner>>;
    return retired;
}
void Retire(std::unique_ptr<Owner> owner) {
    if (!owner) return;
    owner->MarkDead();
    Retired().push_back(std::move(owner));
}
void BuryRetired() {
    while (!Retired().empty()) auto dead = std::exchange(Retired(), {}); // their destructors may retire others
}

} // namespace engine
