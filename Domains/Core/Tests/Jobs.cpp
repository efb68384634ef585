/*
 * Tests batched jobs, composable tasks and the choice of strategies. Kitchen and Play write down
 * what happens in a string, and the tests run frames by hand, so that they can check at a chosen
 * moment what has begun, finished or been stopped.
 */
#include "Domains/Data/Core/BatchedTaskRunner.h"
#include "Domains/Data/Core/ComposableTasks.h"
#include "Domains/Data/Core/StrategyPicker.h"
#include "engine/core/Tests/Helpers.h"

namespace {
struct Kitchen : Owner {
    std::string Log;
    std::vector<int> Progress;
    Task<std::string> Bake(int cake) {
        Log += std::to_string(cake);
        // Cakes 0, 1 and 2 take 5, 4 and 3 frames.
        co_await Frames(5 - cake % 3); // the last job of a batch is done first
        if (cake == 99) throw std::runtime_error("burnt");
        co_return "cake" + std::to_string(cake);
    }
    Task<std::vector<std::string>> BakeAll(std::vector<int> cakes) {
        return BatchedTaskRunner::ProcessBatched(
            *this, std::move(cakes), [this](int cake) { return Bake(cake); }, 3,
            [this](float share) { Progress.push_back(int(share * 100 + 0.5f)); });
    }
};
} // namespace

TEST_CASE("jobs run a few at a time, and their results keep the order") {
    Kitchen kitchen;
    auto all = kitchen.BakeAll({0, 1, 2, 3, 4, 5, 6, 7, 8, 9});
    // The first batch begins within the call, before a frame has run.
    CHECK(kitchen.Log == "012");
    RunFrames(6);
    // The slowest job of the first batch needs five frames, so after six the second batch is under
    // way and the third isn't.
    CHECK(kitchen.Log == "012345");
    RunFrames(20);
    REQUIRE(all.Done());
    auto& cakes = *all.State()->Value;
    CHECK(cakes.size() == 10);
    CHECK(cakes[0] == "cake0");
    CHECK(cakes[9] == "cake9");
    // Ten jobs make batches of 3, 3, 3 and 1, and the end of the run reports 100 once more. A run
    // without jobs reports only that last 100.
    CHECK(kitchen.Progress == std::vector{0, 30, 60, 90, 100, 100});

    kitchen.Progress.clear();
    CHECK(kitchen.BakeAll({}).Done());
    CHECK(kitchen.Progress == std::vector{100});
}

TEST_CASE("a failed job ends the run, and so does the end of its owner") {
    LogCatcher errors;
    auto kitchen = std::make_unique<Kitchen>();
    kitchen->BakeAll({0, 1, 2, 3, 99, 5, 6, 7}).Forget();
    RunFrames(30);
    // The log reads 0, 1, 2, 3, 99, 5: the whole batch of the failed job had begun, but 6 and 7
    // never start.
    CHECK(kitchen->Log == "0123995");
    CHECK(errors.Count("burnt"));
    // Three of eight jobs are 37.5 percent, rounded to 38. The failed batch adds no progress.
    CHECK(kitchen->Progress.back() == 38);

    auto all = kitchen->BakeAll({0, 1, 2, 3});
    // The jobs use the kitchen through a plain pointer, so they must end with it, and whoever
    // waits for them must not wait forever.
    kitchen.reset();
    RunFrames(30);
    CHECK(all.Done());
}

namespace {
// Its guard refuses, and the groups below must pass over it without getting stuck.
struct Refused : BaseTask {
    bool Guard() override { return false; }
};
struct Play {
    std::string Log;
    std::shared_ptr<BaseTask> Say(char what) {
        return std::make_shared<FunctionTask>([this, what] { Log += what; });
    }
    std::shared_ptr<BaseTask> Wait(float seconds, char whenStopped) {
        auto task = std::make_shared<DelayTask>(seconds);
        // Written only when the wait is cut short, not when its time runs out.
        task->OnTaskTerminate = [this, whenStopped](BaseTask&) { Log += whenStopped; };
        return task;
    }
    template <class T> T& Watched(T& task) {
        task.OnTaskComplete = [this](BaseTask&) { Log += '!'; };
        return task;
    }
};
} // namespace

TEST_CASE("small tasks run one after another, together, as a race or in a loop") {
    Play play;
    SequenceTask sequence({play.Say('a'), std::make_shared<Refused>(), play.Wait(0.1f, '-'), play.Say('b')});
    play.Watched(sequence).Execute();
    CHECK(play.Log == "a");
    RunFrames(8);
    CHECK(play.Log == "ab!");
    sequence.Execute();
    sequence.ForceModeOn();
    // Force mode finishes the second run without a frame. The wait isn't terminated by it, or a
    // '-' would appear.
    CHECK(play.Log == "ab!ab!");

    play.Log.clear();
    ParallelTask together({play.Wait(0.1f, '-'), std::make_shared<Refused>(), play.Say('c')});
    play.Watched(together).Execute();
    CHECK(play.Log == "c");
    RunFrames(8);
    CHECK(play.Log == "c!");

    play.Log.clear();
    RaceTask race({play.Wait(1, '1'), play.Wait(0.1f, '2'), play.Wait(1, '3')});
    play.Watched(race).Execute();
    RunFrames(8);
    // The second wait wins, and the other two write their digits as they are stopped.
    CHECK(play.Log == "13!");

    play.Log.clear();
    LoopSequence loop({play.Say('x'), play.Wait(0.1f, '.')});
    play.Watched(loop).Execute();
    RunFrames(16);
    loop.Terminate();
    RunFrames(16);
    // Three rounds have begun when Terminate stops the third wait, hence one dot. No completion
    // and no further round follow.
    CHECK(play.Log == "xxx.");
}

namespace {
struct Answer : BaseStrategy<std::string, int> {
    Answer(std::string key, int& sum, int factor) : BaseStrategy(std::move(key)), Sum(sum), Factor(factor) {}
    void Execute(int amount) override { Sum += amount * Factor; }
    int& Sum;
    int Factor;
};
// Makes Remove public for the test.
struct Picker : BaseStrategyPicker<std::string, int> {
    explicit Picker(const std::vector<Strategy*>& strategies) : BaseStrategyPicker(strategies) {}
    using BaseStrategyPicker::Remove;
};
} // namespace

TEST_CASE("the first strategy of a key does the work") {
    int sum = 0;
    Answer once("buy", sum, 1), twice("buy", sum, 2);
    Picker picker({&once, &twice});
    picker.Execute("buy", 5);
    picker.Execute("sell", 5);
    // Only the factor 1 counts; the second strategy would have added 10. The unknown key "sell"
    // changes nothing.
    CHECK(sum == 5);
    CHECK(picker.Remove(&twice)); // removes the strategy with the same key
    CHECK(!picker.Pick("buy"));
}
