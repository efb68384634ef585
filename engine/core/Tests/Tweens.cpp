#include "engine/core/Tests/Helpers.h"
TEST_CASE("a tween stopped from its own step does not complete") {
    Owner owner;
    int done = 0, stopped = 0;
    Running running;
    auto step = [&](float k) {
        if (k <= 0.2f) return;
        running.Stop();
        ++stopped;
    };
    running = owner.Play(Animate(0, 1, 0.5f, step).OnDone([&] { ++done; }));
    RunFrames(60);
    CHECK(done == 0);
    CHECK(stopped == 1);
    CHECK(!running.Active());
}

TEST_CASE("finishing a tween jumps to its end value and completes it") {
    Owner owner;
    float value = 0;
    std::string log;
    auto tween = Animate(0, 10, 1, [&](float v) { value = v; }).Ease(Ease::OutBack);
    auto running = owner.Play(std::move(tween).OnDone([&] { log += "done"; }));
    RunFrames(3);
    running.Finish();
    CHECK(value == 10);
    CHECK(log == "done");
}

TEST_CASE("a time line runs its parts and calls in order, and repeats") {
    Owner owner;
    std::string log;
    auto say = [&](const char* s) { return [&log, s] { log += s; }; };
    owner.Play(Tween()
                   .Then(Animate(0, 1, 0.1f, [](float) {}))
                   .Call(say("b"))
                   .Wait(0.1f)
                   .Call(say("c"))
                   .CallAt(0.05f, say("a"))
                   .Repeat(2)
                   .OnDone(say("!")));
    RunFrames(5);
    CHECK(log == "a");
    RunFrames(35);
    CHECK(log == "abcabc!");
}

TEST_CASE("there and back ends where it began") {
    Owner owner;
    float value = 5, highest = 0;
    owner.Play(Animate(0, 1, 0.1f, [&](float v) { highest = std::max(highest, value = v); }).PingPong());
    RunFrames(20);
    CHECK(value == 0);
    CHECK(highest > 0.8f);
}

TEST_CASE("every ease begins at 0 and ends at 1, a punch comes back") {
    for (int i = int(Ease::Linear); i <= int(Ease::Flash); ++i) {
        CAPTURE(i);
        CHECK(EaseAt(Ease(i), 0) == doctest::Approx(0).epsilon(0.001));
        CHECK(EaseAt(Ease(i), 1) == doctest::Approx(1));
    }
    CHECK(std::abs(EaseAt(Ease::Punch, 1)) < 1e-5f);
}

TEST_CASE("delays name their clock, and a stall does not run game time away") {
    Owner owner;
    int real = 0, game = 0;
    Clocks::SetTimeScale(0);
    owner.After(RealSeconds(0.1f), [&] { ++real; });
    owner.After(GameSeconds(0.1f), [&] { ++game; });
    RunFrames(20);
    CHECK(real == 1);
    CHECK(game == 0);
    Clocks::SetTimeScale(1);
    owner.After(RealSeconds(3), [&] { ++real; });
    owner.After(GameSeconds(3), [&] { game += 10; });
    Loop::Frame(5);
    CHECK(real == 2);
    CHECK(game < 10);
}

TEST_CASE("an endless time line does not catch up after a long absence") {
    Owner owner;
    int calls = 0;
    owner.Play(Tween().Wait(0.01f).Call([&] { ++calls; }).Repeat(-1).Real());
    Loop::Frame(100000);
    CHECK(calls <= 2);
}

TEST_CASE("a failing movement is reported once and ends") {
    LogCatcher errors;
    Owner owner;
    auto running = owner.Play(Animate(0, 1, 1, [](float) { throw std::runtime_error("no such thing"); }));
    RunFrames(5);
    CHECK(errors.Lines() == std::vector<std::string>{"error tween: no such thing"});
    CHECK(!running.Active());
}
