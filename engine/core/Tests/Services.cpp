#include "engine/core/Tests/Helpers.h"
#include <stdexcept>

namespace {
template <int N> struct Many : Service {
    Inject<Many<(N + 1) % 110>> Next;
    Inject<Many<(N + 109) % 110>> Previous;
    int Value = N, Sum = 0;
    void Start() override { Sum = Next->Value + Previous->Value; }
};
template <int... N> void AddMany(Services& s, std::integer_sequence<int, N...>) { (s.Add<Many<N>>(), ...); }

struct INoise {
    virtual std::string Noise() = 0;
    virtual ~INoise() = default;
};
struct Cat : Service, INoise {
    std::string Noise() override { return "meow"; }
};
struct Dog : Service, INoise {
    std::string Noise() override { return "woof"; }
};
} // namespace

TEST_CASE("110 services that need each other in a ring build and start") {
    Services services;
    AddMany(services, std::make_integer_sequence<int, 110>());
    services.Start();
    CHECK(Services::All<Many<5>>()[0]->Sum == 10);
}

TEST_CASE("a missing service is named at the start") {
    Services services;
    services.Add<Many<1>>();
    CHECK_THROWS_WITH(services.Start(), doctest::Contains("Many<2>"));
}

TEST_CASE("the newest scope answers until it ends") {
    Services game;
    game.Add<Cat, INoise>();
    game.Start();
    Inject<INoise> noise;
    {
        Services scene;
        scene.Add<Dog, INoise>();
        scene.Start();
        CHECK(noise->Noise() == "woof");
        CHECK(Services::All<INoise>().size() == 2);
    }
    CHECK(noise->Noise() == "meow");
}

TEST_CASE("the start reports two services of one scope if one is injected under their common interface") {
    Services game;
    game.Add<Cat, INoise>();
    game.Add<Dog, INoise>();
    LogCatcher errors;
    game.Start(); // no error, because nothing injects INoise yet
    CHECK(errors.Lines().empty());
    game.Dispose();

    game.Add<Cat, INoise>();
    game.Add<Dog, INoise>();
    Inject<INoise> noise;
    game.Start();
    CHECK(errors.Count("several services offer"));
}
