#include "engine/scene/Stage.h"
#include "engine/scene/Tests/Helpers.h"
#include <chrono>
#include <iostream>

namespace {
struct Idle : Component {
    float Seen = 0;
    void Update(float seconds) override { Seen += seconds; }
};
} // namespace

// Run with: ottilie-tests --test-suite=speed --no-skip, from an optimised build.
TEST_CASE("a crowd of 2000 objects and 500 tweens" * doctest::test_suite("speed") * doctest::skip()) {
    TestContent content;
    std::vector<Ref<Object>> all;
    for (int i = 0; i < 2000; ++i) {
        auto o = Create("o" + std::to_string(i), i % 10 ? all[size_t(i / 10 * 10)] : Ref<Object>());
        o->Add<Idle>();
        o->SetSize({10, 10});
        all.push_back(o);
    }
    for (int i = 0; i < 500; ++i) {
        auto o = all[size_t(i) * 4];
        Tween move = i % 2 ? MoveTo(o, {float(i), 5}, 0.7f).Ease(Ease::OutSine) : ScaleTo(o, 1.5f, 0.5f);
        o->Play(std::move(move).ThereAndBack(-1));
    }
    RunFrames(60);
    double best = 1e9;
    for (int run = 0; run < 20; ++run) {
        auto start = std::chrono::steady_clock::now();
        RunFrames(50);
        best = std::min(
            best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / 50);
    }
    std::cout << "crowd: " << best << " ms a frame, at most 0.1\n";
    CHECK(best <= 0.1);
}
