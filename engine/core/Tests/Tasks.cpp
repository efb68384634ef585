#include "engine/core/Tests/Helpers.h"
#include <stdexcept>
#include <thread>

namespace {
int held = 0;

struct Worker : Owner {
    std::string Log;
    int Number = 0;

    Task<int> Slow(int value) {
        co_await GameSeconds(0.1f);
        co_return value;
    }
    Task<int> Instant(int value) { co_return value; }
    Task<int> Bad() {
        co_await NextFrame();
        throw std::runtime_error("bad news");
    }
    Task<> Forever() {
        Held hold(held);
        for (;;) co_await NextFrame();
    }
    Task<> Outer() {
        Held hold(held);
        co_await Forever();
    }
    Task<> Watch(Task<> other) {
        try {
            co_await other;
            Log = "ended";
        } catch (Cancelled&) { Log = "cancelled"; }
    }
    Task<> Many() {
        for (int i = 0; i < 200000; ++i) Number += co_await Instant(1);
    }
    Task<int> Down(int depth) {
        if (depth == 0) {
            co_await NextFrame();
            co_return 0;
        }
        co_return 1 + co_await Down(depth - 1);
    }
    Task<> Deep() { Number = co_await Down(3000); }
    Task<> Together() {
        auto all = co_await All(std::vector{Slow(1), Instant(2), Slow(3)});
        for (int n : all) Log += std::to_string(n);
    }
    Task<> Failing() {
        try {
            co_await All(std::vector{Slow(1), Bad()});
        } catch (std::exception& e) { Log = e.what(); }
    }
    Task<> Limited() {
        bool met = co_await Until([] { return false; }, GameSeconds(0.05f));
        Log = met ? "met" : "time out";
    }
    Task<> Patient(Task<int> work) {
        bool inTime = co_await Until([work] { return work.Done(); }, GameSeconds(0.05f));
        Log = inTime ? "in time" : "gave up";
    }
    Task<> Elsewhere(std::string text) {
        Number = co_await OnWorker([](std::string t) { return int(t.size()); }, text);
    }
    Task<> Again() {
        Log += "a";
        co_await NextFrame();
        StopTasks();
        Log += "b";
        if (Log.size() < 6) Again().Forget();
        co_await NextFrame();
        Log += "never";
    }
    Task<> DeleteMe(std::unique_ptr<Worker>* me) {
        Held hold(held);
        co_await NextFrame();
        me->reset();
        co_await NextFrame();
        std::abort();
    }
    Task<> Take(Task<int> result) { Number = co_await result; }
    Task<> WaitFor(Running running) {
        Held hold(held);
        co_await running;
        Log = "tween done";
    }
};
} // namespace

TEST_CASE("awaits that never wait are done inside the call, however many or deep") {
    Worker w;
    w.Many().Forget();
    CHECK(w.Number == 200000);
    w.Deep().Forget();
    RunFrames(2);
    CHECK(w.Number == 3000);
    w.Deep().Forget();
    w.StopTasks();
}

TEST_CASE("several tasks together: results in order, the first failure thrown") {
    Worker w;
    w.Together().Forget();
    RunFrames(10);
    CHECK(w.Log == "123");
    w.Failing().Forget();
    RunFrames(10);
    CHECK(w.Log == "bad news");
}

TEST_CASE("the failure of a task nobody awaits is reported") {
    LogCatcher errors;
    Worker w;
    w.Bad().Forget();
    RunFrames(2);
    CHECK(errors.Count("task: bad news"));
}

TEST_CASE("cancelling a task ends what it waits for and releases what it holds") {
    Worker w;
    auto task = w.Outer();
    RunFrames(2);
    CHECK(held == 2);
    task.Cancel();
    CHECK(held == 0);
}

TEST_CASE("awaiting a task of a destroyed owner cancels the waiting task") {
    Worker waiting;
    {
        Worker other;
        waiting.Watch(other.Forever()).Forget();
        RunFrames(1);
        CHECK(waiting.Log.empty());
    }
    RunFrames(1);
    CHECK(waiting.Log == "cancelled");
    CHECK(held == 0);
}

TEST_CASE("waits with a limit") {
    Worker w;
    w.Limited().Forget();
    RunFrames(5);
    CHECK(w.Log == "time out");
    auto slow = w.Slow(7);
    w.Patient(slow).Forget();
    RunFrames(4);
    CHECK(w.Log == "gave up");
    CHECK(!slow.Done());
    RunFrames(6);
    CHECK(slow.Done()); // only the waiting stopped
}

TEST_CASE("work on another thread comes back to the frame loop") {
    Worker w;
    w.Elsewhere("seven77").Forget();
    for (int i = 0; i < 2000 && !w.Number; ++i) {
        RunFrames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    CHECK(w.Number == 7);
}

TEST_CASE("a task may stop all tasks of its owner, or delete it") {
    Worker w;
    w.Again().Forget();
    RunFrames(10);
    CHECK(w.Log == "ababab");
    auto own = std::make_unique<Worker>();
    own->DeleteMe(&own).Forget();
    RunFrames(4);
    CHECK(!own);
    CHECK(held == 0);
}

TEST_CASE("setting a result resumes the task that awaits it") {
    Worker w;
    Result<int> result;
    w.Take(result.Task()).Forget();
    CHECK_THROWS_AS(result.Task().State()->Rethrow(), std::logic_error); // it has no result yet
    result.Set(5);
    CHECK(w.Number == 0);
    RunFrames(1);
    CHECK(w.Number == 5);
}

TEST_CASE("awaiting a tween: its end resumes, stopping it cancels") {
    Worker w;
    auto tween = [&] { return w.Play(Animate(0, 1, 0.05f, [](float) {})); };
    w.WaitFor(tween()).Forget();
    RunFrames(10);
    CHECK(w.Log == "tween done");
    w.Log = "";
    auto second = tween();
    w.WaitFor(second).Forget();
    second.Stop();
    RunFrames(10);
    CHECK(w.Log.empty());
    CHECK(held == 0);
}
