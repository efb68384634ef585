#pragma once
#include "engine/core/Event.h"
#include <map>

// The values that an event carries: `template <> struct Carried<ItemEvent::ItemMerged> : With<Int2> {};`. An event
// without such a line carries none.
template <class... Values> struct With {
    // Carried<Event>::Into<std::tuple> is the std::tuple of the event's values.
    template <template <class...> class Other> using Into = Other<Values...>;
};
template <auto Event> struct Carried : With<> {};

// The listeners of one bus. Firing an event uses the list as it was at that moment: a listener that is removed
// meanwhile is still called, and a new one waits for the next time.
class BusListeners {
public:
    struct Listener {
        LifeId Owner;
        EventList::Key Handler;
        bool Named = false; // true: the handler is a member function, so it can be recognised. Lambdas can't
        virtual ~Listener() = default;
    };
    using List = std::vector<std::shared_ptr<Listener>>;

    void Add(int event, std::shared_ptr<Listener> listener); // ignores a handler that its owner has added before
    void Remove(int event, LifeId owner, const EventList::Key* handler); // null: all handlers of the owner
    void RemoveOwner(LifeId owner);
    void Clear(int event) { _lists.erase(event); }
    void Clear() { _lists.clear(); }
    std::shared_ptr<const List> Of(int event) const;

private:
    std::map<int, std::shared_ptr<const List>> _lists; // changing a list replaces it, because it may be in use
};

// One bus for each enumeration of events, for the whole run of the game:
//     Observer<TaskEvent>::AddListener<TaskEvent::TaskCompleted>(this, &TaskBar::OnTaskCompleted);
//     Observer<TaskEvent>::FireEvent<TaskEvent::TaskCompleted>(task);
// The compiler checks the values of each event. Listeners end with their owner. If one fails, the others still run.
template <class E> class Observer {
public:
    template <E Event, class C, class R, class... A> static void AddListener(C* owner, R (C::*handler)(A...)) {
        static_assert(std::is_base_of_v<With<std::remove_cvref_t<A>...>, Carried<Event>>,
                      "the handler must take exactly what the event carries");
        auto listener =
            Make<Event>(owner, [owner, handler](const A&... values) { (void)(owner->*handler)(values...); });
        listener->Handler = KeyOf(handler);
        listener->Named = true;
        Listeners().Add(int(Event), listener);
    }
    template <E Event, class F> static void AddListener(Owner* owner, F handler) {
        Listeners().Add(int(Event), Make<Event>(owner, std::move(handler)));
    }
    template <class C, class R, class... A> static void RemoveListener(E event, C* owner, R (C::*handler)(A...)) {
        auto key = KeyOf(handler);
        Listeners().Remove(int(event), owner->Life(), &key);
    }
    static void RemoveListenerForObject(Owner* owner, E event) {
        Listeners().Remove(int(event), owner->Life(), nullptr);
    }
    static void RemoveAllListenersForObject(Owner* owner) { Listeners().RemoveOwner(owner->Life()); }
    static void RemoveAllListeners(E event) { Listeners().Clear(int(event)); }
    static void RemoveAllListeners() { Listeners().Clear(); }
    static bool HasListeners(E event) {
        auto list = Listeners().Of(int(event));
        return list && std::ranges::any_of(*list, [](auto& listener) { return IsAlive(listener->Owner); });
    }

    template <E Event, class... A> static void FireEvent(const A&... values) {
        static_assert(std::is_constructible_v<typename Carried<Event>::template Into<std::tuple>, const A&...>,
                      "fire the event with exactly what it carries");
        Fire(int(Event), typename Carried<Event>::template Into<Values>{}, values...);
    }
    static void FireEvent(E event) { Fire(int(event), Values<>{}); } // for events without values

private:
    template <class... A> struct Values {};
    template <class... A> struct Bound : BusListeners::Listener {
        std::function<void(const A&...)> Call;
    };

    static BusListeners& Listeners() {
        static BusListeners listeners;
        return listeners;
    }
    template <E Event, class F> static auto Make(Owner* owner, F call) {
        auto listener = std::make_shared<typename Carried<Event>::template Into<Bound>>();
        listener->Owner = owner->Life();
        listener->Call = std::move(call);
        return listener;
    }
    template <class... P, class... A> static void Fire(int event, Values<P...>, const A&... values) {
        auto list = Listeners().Of(event);
        if (!list) return;
        for (auto& listener : *list) {
            auto* handler = dynamic_cast<Bound<P...>*>(listener.get());
            if (handler && IsAlive(listener->Owner)) Guarded("event listener", [&] { handler->Call(values...); });
        }
    }
};
