#pragma once
#include "engine/core/Owner.h"
#include <cstring>

namespace engine {

struct EventList {
    struct Key { // the bytes of a member function pointer, to recognise equal handlers
        unsigned char Bytes[2 * sizeof(void*)] = {};
        bool operator==(const Key& o) const { return !std::memcmp(Bytes, o.Bytes, sizeof Bytes); }
    };
    struct Entry {
        LifeId Owner;
        Key Handler;
        bool Removed = false;
        virtual ~Entry() = default;
    };
    std::vector<std::unique_ptr<Entry>> Entries; // entries never move while one of them runs
    int Firing = 0;

    // The list owns the entry from here on.
    static void Add(std::shared_ptr<EventList>& list, Entry* entry, LifeId owner, const Key* key);
    void Remove(LifeId owner, const Key* key);
    void Tidy();
};

// A list of listeners. Firing the event calls them at once, in the order they were added. Meanwhile they may add and
// remove listeners, destroy the event or fire it again. A new listener waits for the next time, a removed one isn't
// called any more.
template <class... A> class Event {
public:
    void operator()(A... args) const {
        if (!_list) return;
        auto keep = _list; // the event itself may die while it fires
        ++keep->Firing;
        for (size_t i = 0, count = keep->Entries.size(); i < count; ++i) {
            auto& e = static_cast<Entry&>(*keep->Entries[i]);
            if (!e.Removed && IsAlive(e.Owner)) Guarded("event listener", [&] { e.Call(args...); });
        }
        if (--keep->Firing == 0) keep->Tidy();
    }
    void Clear() {
        if (!_list) return;
        for (auto& e : _list->Entries) e->Removed = true;
    }

private:
    friend class Owner;
    struct Entry : EventList::Entry {
        std::function<void(A...)> Call;
    };
    void Add(LifeId owner, std::function<void(A...)> call, const EventList::Key* key) {
        auto* entry = new Entry;
        entry->Call = std::move(call);
        EventList::Add(_list, entry, owner, key);
    }
    void Remove(LifeId owner, const EventList::Key* key) {
        if (_list) _list->Remove(owner, key);
    }
    std::shared_ptr<EventList> _list; // null until the first listener is added
};
extern template class Event<>;

template <class M> EventList::Key KeyOf(M member) {
    EventList::Key key;
    static_assert(sizeof member <= sizeof key.Bytes);
    std::memcpy(key.Bytes, &member, sizeof member);
    return key;
}

template <class... A, class F> void Owner::Listen(Event<A...>& event, F handler) {
    event.Add(_life, std::move(handler), nullptr);
}

template <class... A, class R, class C, class... B> void Owner::Listen(Event<A...>& event, R (C::*handler)(B...)) {
    auto key = KeyOf(handler);
    auto* self = static_cast<C*>(this);
    if constexpr (sizeof...(B) == 0) event.Add(_life, [self, handler](A...) { (void)(self->*handler)(); }, &key);
    else event.Add(_life, [self, handler](A... args) { (void)(self->*handler)(args...); }, &key);
}

template <class... A, class R, class C, class... B> void Owner::Unlisten(Event<A...>& event, R (C::*handler)(B...)) {
    auto key = KeyOf(handler);
    event.Remove(_life, &key);
}

template <class... A> void Owner::Unlisten(Event<A...>& event) { event.Remove(_life, nullptr); }

} // namespace engine
