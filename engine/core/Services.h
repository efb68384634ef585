#pragma once
#include "engine/core/Event.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"

namespace engine {

class Service : public Owner {
public:
    virtual void Start() {} // all services exist and may be used from here on
    virtual void Tick(float) {}
    virtual void Dispose() {} // called in reverse order, while all services still exist
};

// Whether a service has no Tick of its own. A private Tick can't be seen from here, so such a service counts as
// ticking.
template <class T>
concept Tickless = std::is_same_v<decltype(&T::Tick), void (Service::*)(float)>;

// All objects that offer one interface. Inject returns the newest.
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
void Need(Offers& offers); // throws when the services start or the view is made, if nothing offers them
[[noreturn]] void MissingService(const Offers& offers);

// A service as a field of a view or of another service, without constructor or wiring. Use it from Start or Created on.
// If several services of one scope offer T, use Services::All<T> instead, because only the newest answers here.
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

// A scope of services: those of the whole game, or those of a scene. Services start and tick in the order of the Add
// lines, and are disposed of in reverse.
class Services {
public:
    ~Services() { Dispose(); }

    // Offers the service under its own type and the given interfaces: services.Add<Purse, IPurse, IPriceList>();
    template <class T, class... Interfaces, class... Arguments> T& Add(Arguments&&... arguments) {
        Building();
        auto made = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        T& service = *made;
        _services.push_back(std::move(made));
        if (!Tickless<T>) _ticking.push_back(&service);
        Offer<T, Interfaces...>(service);
        return service;
    }
    // Offers an object that is owned elsewhere, under the given interfaces.
    template <class... Interfaces, class T> void Offer(T& existing) {
        (Offer(OffersOf<Interfaces>(), static_cast<Interfaces*>(&existing)), ...);
    }
    void Start(); // throws if a needed service is missing
    void Dispose();
    template <class T> static std::vector<T*> All() { // in the order in which they were added
        std::vector<T*> found;
        for (void* p : OffersOf<T>().Objects) found.push_back(static_cast<T*>(p));
        return found;
    }
    static void TickAll(float seconds); // called once a frame

private:
    static void Building();
    void Offer(Offers& offers, void* object);
    std::vector<std::unique_ptr<Service>> _services;
    std::vector<Service*> _ticking;
    std::vector<std::pair<Offers*, void*>> _offered;
};

} // namespace engine
