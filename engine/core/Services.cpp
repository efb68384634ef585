/*
 * Keeps one global list of which objects offer which interface, and runs the scopes of services
 * that fill it. Constructing an Inject notes a need, Offer adds objects, and Start checks the
 * noted needs before it starts anything. Started scopes are then ticked until Dispose takes their
 * objects out again.
 */
#include "engine/core/Services.h"
#include "engine/core/Log.h"
#include <algorithm>
#include <deque>
#include <stdexcept>

namespace engine {

static std::deque<Offers>& AllOffers() {
    // A deque, because OffersOf keeps references to the elements for good and emplace_back leaves
    // them valid.
    static std::deque<Offers> all;
    return all;
}
static std::vector<Services*> scopes;
static bool building = true; // services may miss each other until Start()

Offers& NewOffers(std::string_view interface) { return AllOffers().emplace_back(Offers{std::string(interface)}); }

void MissingService(const Offers& offers) { throw std::runtime_error("no service offers " + offers.Interface); }

void Need(Offers& offers) {
    if (building) offers.Needed = true;
    else if (offers.Objects.empty()) MissingService(offers);
}

void Services::Building() { building = true; }

void Services::Offer(Offers& offers, void* object) {
    offers.Objects.push_back(object);
    _offered.emplace_back(&offers, object);
}

void Services::Start() {
    building = false;
    std::string missing;
    for (auto& o : AllOffers()) {
        // The note is used up here, so the next scope to start checks only needs noted since.
        if (!std::exchange(o.Needed, false)) continue;
        if (o.Objects.empty()) missing += " " + o.Interface;
        // Counts within this scope only: a scene may offer what the game already offers, and the
        // newer object answers.
        if (std::ranges::count(_offered, &o, [](auto& offered) { return offered.first; }) > 1)
            LogError("several services offer " + o.Interface + ": give each an interface of its own, or use All<>");
    }
    if (!missing.empty()) throw std::runtime_error("missing services:" + missing);
    scopes.push_back(this);
    for (auto& s : _services) Guarded("service start", [&] { s->Start(); });
}

void Services::TickAll(float seconds) {
    for (size_t i = 0; i < scopes.size(); ++i)
        for (auto* s : scopes[i]->_ticking) Guarded("service tick", [&] { s->Tick(seconds); });
}

void Services::Dispose() {
    std::erase(scopes, this);
    for (size_t i = _services.size(); i-- > 0;) Guarded("service dispose", [&] { _services[i]->Dispose(); });
    for (auto& s : _services) {
        s->MarkDead();
        s->StopTasks();
    }
    for (auto& [offers, object] : _offered) {
        std::erase(offers->Objects, object);
        offers->Needed = false; // if this scope never started, its own needs are still noted
    }
    _offered.clear();
    // The loop below destroys the services last to first, an order that vector::clear doesn't
    // promise.
    _ticking.clear();
    while (!_services.empty()) _services.pop_back();
}

} // namespace engine
