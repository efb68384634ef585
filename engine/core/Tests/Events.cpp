#include "engine/core/Tests/Helpers.h"
namespace {
struct Listener : Owner {
    int Calls = 0;
    Event<int>* Source = nullptr;
    void Once(int) {
        ++Calls;
        Unlisten(*Source, &Listener::Once);
        Listen(*Source, &Listener::Once);
    }
    void Other() { Calls += 100; }
};
} // namespace

TEST_CASE("a listener is added once and may add itself again while it is called") {
    Event<int> event;
    Listener a;
    a.Source = &event;
    a.Listen(event, &Listener::Once);
    a.Listen(event, &Listener::Once);
    event(1);
    CHECK(a.Calls == 1);
    event(1);
    CHECK(a.Calls == 2);
}

TEST_CASE("a listener removed during a fire is not called any more") {
    Event<int> event;
    Listener a, b;
    a.Listen(event, [&](int) { b.Unlisten(event); });
    b.Listen(event, &Listener::Other);
    event(1);
    CHECK(b.Calls == 0);
}

TEST_CASE("an event may be destroyed by its own listener") {
    auto event = std::make_unique<Event<int>>();
    Owner owner;
    owner.Listen(*event, [&](int) { event.reset(); });
    owner.Listen(*event, [&](int) {});
    (*event)(1);
    CHECK(!event);
}

TEST_CASE("listeners end silently with their owner") {
    Event<> event;
    int calls = 0;
    {
        Owner owner;
        owner.Listen(event, [&] { ++calls; });
        event();
    }
    event();
    CHECK(calls == 1);
}

TEST_CASE("a failing listener is reported and the others still run, even when the event fires itself again") {
    LogCatcher errors;
    Event<> event;
    Owner owner;
    int calls = 0;
    owner.Listen(event, [&] {
        ++calls;
        throw std::runtime_error("listener fails");
    });
    owner.Listen(event, [&] {
        if (++calls < 6) event();
    });
    event();
    CHECK(calls == 6);
    CHECK(errors.Count("listener fails"));
}

TEST_CASE("a rule may end itself inside its own handler") {
    struct Lesson : Owner {
        explicit Lesson(std::unique_ptr<Lesson>& holder, int& steps) : Holder(holder), Steps(steps) {}
        void Finish() {
            Retire(std::move(Holder));
            Last = ++Steps; // still its own memory
        }
        std::unique_ptr<Lesson>& Holder;
        int &Steps, Last = 0;
    };
    int steps = 0;
    Event<> tapped;
    std::unique_ptr<Lesson> lesson;
    lesson = std::make_unique<Lesson>(lesson, steps);
    lesson->Listen(tapped, &Lesson::Finish);
    Ref<Lesson> seen = lesson.get();
    tapped();
    CHECK_FALSE(seen);
    tapped();
    CHECK(steps == 1);
    RunFrames(1);
    CHECK_THROWS((void)seen->Last); // its memory is gone
}
