/*
 * Keeps the listeners of each event in a list that is replaced and not changed: Add and Remove
 * build a new one and swap it in. Whoever got a list from Of can therefore walk through it while
 * listeners come and go.
 */
#include "Domains/Data/Core/Observer.h"

void BusListeners::Add(int event, std::shared_ptr<Listener> listener) {
    auto& list = _lists[event];
    auto next = std::make_shared<List>();
    if (list)
        for (auto& other : *list) {
            if (!IsAlive(other->Owner)) continue;
            next->push_back(other);
            // A named handler that its owner has already added leaves the old list in place, and
            // the half-built copy is dropped. Unnamed handlers aren't compared.
            if (other->Named && other->Owner == listener->Owner && other->Handler == listener->Handler) return;
        }
    next->push_back(std::move(listener));
    list = std::move(next);
}

void BusListeners::Remove(int event, LifeId owner, const EventList::Key* handler) {
    auto found = _lists.find(event);
    if (found == _lists.end()) return;
    auto next = std::make_shared<List>(*found->second);
    auto mine = [&](auto& l) { return l->Owner == owner && (!handler || (l->Named && l->Handler == *handler)); };
    if (!handler) std::erase_if(*next, mine);
    else if (auto first = std::ranges::find_if(*next, mine); first != next->end()) next->erase(first);
    // Emptied entries are erased, so that Of gives null for them.
    if (next->empty()) _lists.erase(found);
    else found->second = std::move(next);
}

void BusListeners::RemoveOwner(LifeId owner) {
    for (auto next = _lists.begin(); next != _lists.end();) {
        int event = (next++)->first; // Remove may erase the entry
        Remove(event, owner, nullptr);
    }
}

std::shared_ptr<const BusListeners::List> BusListeners::Of(int event) const {
    auto found = _lists.find(event);
    return found == _lists.end() ? nullptr : found->second;
}
