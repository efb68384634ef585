/*
 * Tests the event bus with guests who write down what they hear. The cases are the order of calls,
 * a handler added twice, removal in the middle of an event, the end of an owner, and a listener
 * that throws.
 */
#include "Domains/Data/Core/Observer.h"
#include "engine/core/Log.h"

ENUM(TeaEvent, Poured, Served, Spilled)
template <> struct Carried<TeaEvent::Served> : With<std::string, int> {};

namespace {
struct Guest : Owner {
    std::string Heard;
    Guest* Neighbour = nullptr;
    void OnPoured() {
        Heard += "p";
        // Runs inside the event, so it shows whether a running event keeps the list it began with.
        if (Neighbour) Observer<TeaEvent>::RemoveAllListenersForObject(Neighbour);
    }
    void OnServed(const std::string& tea, int cups) { Heard += tea + std::to_string(cups); }
    void OnSpilled() { throw std::runtime_error("oh"); }
};
} // namespace

TEST_CASE("a bus calls its listeners in order, and drops those of destroyed owners") {
    using Bus = Observer<TeaEvent>;
    Guest anna, ben;
    Bus::AddListener<TeaEvent::Poured>(&anna, &Guest::OnPoured);
    Bus::AddListener<TeaEvent::Poured>(&anna, &Guest::OnPoured); // a second time, which has no effect
    Bus::AddListener<TeaEvent::Poured>(&ben, &Guest::OnPoured);
    Bus::AddListener<TeaEvent::Served>(&ben, &Guest::OnServed);

    anna.Neighbour = &ben; // removed while the event runs: still called this time
    Bus::FireEvent(TeaEvent::Poured);
    Bus::FireEvent(TeaEvent::Poured);
    Bus::FireEvent<TeaEvent::Served>("oolong", 2);
    CHECK(anna.Heard == "pp");
    // Ben hears the first Poured only. The removal covered all of his events, so he gets no
    // "oolong" either.
    CHECK(ben.Heard == "p");

    {
        Guest carla;
        Bus::AddListener<TeaEvent::Served>(&carla, &Guest::OnServed);
        Bus::FireEvent<TeaEvent::Served>("mint", 1);
        CHECK(carla.Heard == "mint1");
        Bus::RemoveAllListenersForObject(&ben);
        CHECK(Bus::HasListeners(TeaEvent::Served));
    }
    // Nobody removed Carla's listener: the end of her scope is enough for it to stop counting.
    CHECK_FALSE(Bus::HasListeners(TeaEvent::Served));
    Bus::FireEvent<TeaEvent::Served>("mint", 1);

    LogCatcher log;
    Bus::AddListener<TeaEvent::Spilled>(&anna, &Guest::OnSpilled);
    Bus::AddListener<TeaEvent::Spilled>(&ben, [&] { ben.Heard += "s"; });
    Bus::FireEvent(TeaEvent::Spilled);
    // Anna's exception is logged and doesn't keep Ben from his turn; the "p" is from before.
    CHECK(ben.Heard == "ps");
    CHECK(log.Lines().at(0).find("oh") != std::string::npos);
    // The bus outlives this test, so it is emptied for the others.
    Bus::RemoveAllListeners();
}
