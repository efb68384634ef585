#pragma once
#include "engine/core/Event.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"

namespace engine {

class Service : public Owner {
public:
    virtual void Start() {} // everything is built; other services may be used from here on
    virtual void Tick(float) {}
    virtual void Dispose() {} // reverse order of building; the others still exist
};

// Whether a service has no tick of its own. A private one cannot be seen from here and counts as one.
template <class T>
concept Tickless = std::is_same_v<decltype(&T::Tick), void (Service::*)(float)>;

// All that offer one interface; the newest answers.
struct Offers {
    std::string Interface;
    std::vector<void*> Objects;
    bool Needed = false;
};
Offers& NewOffers(std::string_view interface);
template <class T> Offers& OffersOf() {
    static Offers& offers = NewOffers(TypeName<T>());
    return offers;
}
void Need(Offers& offers); // a missing one is named when the services start, or when a view is made
[[noreturn]] void MissingService(const Offers& offers);

// A service as a field of a view or of another service: no constructor, no wiring. Not to be used before Start or
// Created runs. Where several of one scope offer T, ask All<T>: which one answers here would be chance.
template <class T> class Inject {
public:
    Inject() : _offers(&OffersOf<T>()) { Need(*_offers); }
    T* operator->() const { return Find(); }
    T& operator*() const { return *Find(); }
    explicit operator bool() const { return !_offers->Objects.empty(); }

private:
    T* Find() const {
        if (_offers->Objects.empty()) MissingService(*_offers);
        return static_cast<T*>(_offers->Objects.back());
    }
    Offers* _offers;
};

// A scope of services: the whole game's, or a scene's on top of it. The order of the Add lines is the order of
// everything: start, tick and, backwards, dispose.
class Services {
public:
    ~Services() { Dispose(); }

    // Bound under its own type and the interfaces named: services.Add<Purse, IPurse, IPriceList>();
    template <class T, class... Interfaces, class... Arguments> T& Add(Arguments&&... arguments) {
        Building();
        auto made = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        T& service = *made;
        _services.push_back(std::move(made));
        if (!Tickless<T>) _ticking.push_back(&service);
        Offer<T, Interfaces...>(service);
        return service;
    }
    // Something that lives elsewhere, under the interfaces named.
    template <class... Interfaces, class T> void Offer(T& existing) {
        (Offer(OffersOf<Interfaces>(), static_cast<Interfaces*>(&existing)), ...);
    }
    void Start(); // throws when something is missing
    void Dispose();
    template <class T> static std::vector<T*> All() { // in order
        std::vector<T*> found;
        for (void* p : OffersOf<T>().Objects) found.push_back(static_cast<T*>(p));
        return found;
    }
    static void TickAll(float seconds); // once a frame

private:
    static void Building();
    void Offer(Offers& offers, void* object);
    std::vector<std::unique_ptr<Service>> _services;
    std::vector<Service*> _ticking;
    std::vector<std::pair<Offers*, void*>> _offered;
};

} // namespace engine
