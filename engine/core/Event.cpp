#include "engine/core/Event.h"
#include <algorithm>

namespace engine {

template class Event<>;

void EventList::Add(std::shared_ptr<EventList>& list, Entry* entry, LifeId owner, const Key* key) {
    std::unique_ptr<Entry> made(entry);
    made->Owner = owner;
    if (key) made->Handler = *key;
    if (!list) list = std::make_shared<EventList>();
    auto& entries = list->Entries;
    auto same = [&](auto& e) { return !e->Removed && e->Owner == owner && e->Handler == *key; };
    if (key && std::ranges::any_of(entries, same)) return;
    // Makes room, so that the list may not have to grow.
    if (!list->Firing && entries.size() == entries.capacity()) list->Tidy();
    entries.push_back(std::move(made));
}

void EventList::Remove(LifeId owner, const Key* key) {
    for (auto& e : Entries)
        if (e->Owner == owner && (!key || e->Handler == *key)) e->Removed = true;
    if (!Firing) Tidy();
}

void EventList::Tidy() {
    std::erase_if(Entries, [](auto& e) { return e->Removed || !IsAlive(e->Owner); });
}

} // namespace engine
