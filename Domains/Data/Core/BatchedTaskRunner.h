#pragma once
#include <stdexcept>

// Runs many jobs in small batches. A batch starts when the one before is done, and every few batches the game gets a
// frame. The first failure ends the run. The jobs may use the owner, because the run ends with it.
class BatchedTaskRunner {
public:
    using ProgressReporter = std::function<void(float share)>; // from 0 to 1
    template <class T> using Results = std::conditional_t<std::is_void_v<T>, void, std::vector<T>>;
    template <class T> using TaskFactory = std::function<Task<T>()>;

    // Results come in the order of the factories.
    template <class T>
    static Task<Results<T>> WhenAllBatched(Owner& owner, std::vector<TaskFactory<T>> taskFactories, int batchSize = 3,
                                           ProgressReporter progressReporter = {}, int yieldFrequency = 2);

    template <class Item, class F>
    static auto ProcessBatched(Owner& owner, std::vector<Item> items, F taskFactory, int batchSize = 3,
                               ProgressReporter progressReporter = {}, int yieldFrequency = 2) {
        using T = typename decltype(ResultOf(taskFactory(items.front())))::type;
        std::vector<TaskFactory<T>> factories;
        for (auto& item : items)
            factories.push_back([taskFactory, item = std::move(item)] { return taskFactory(item); });
        return WhenAllBatched<T>(owner, std::move(factories), batchSize, std::move(progressReporter), yieldFrequency);
    }

private:
    template <class T> static std::type_identity<T> ResultOf(const Task<T>&);
};

template <class T>
Task<BatchedTaskRunner::Results<T>> BatchedTaskRunner::WhenAllBatched(Owner&, std::vector<TaskFactory<T>> taskFactories,
                                                                      int batchSize, ProgressReporter progressReporter,
                                                                      int yieldFrequency) {
    if (batchSize < 1 || yieldFrequency < 1) throw std::invalid_argument("a batch has at least one job");
    auto report = [&](float share) {
        if (progressReporter) progressReporter(share);
    };
    int count = int(taskFactories.size()), done = 0;
    std::vector<std::conditional_t<std::is_void_v<T>, char, T>> results; // stays empty if the jobs return nothing
    if (count) report(0);
    for (int batch = 0; done < count; ++batch) {
        std::vector<Task<T>> running;
        for (int i = 0; i < batchSize && done < count; ++i, ++done) running.push_back(taskFactories[size_t(done)]());
        if constexpr (std::is_void_v<T>) co_await All(running);
        else
            for (auto& result : co_await All(running)) results.push_back(std::move(result));
        report(float(done) / float(count));
        if (batch && batch % yieldFrequency == 0) co_await NextFrame();
    }
    report(1);
    if constexpr (!std::is_void_v<T>) co_return results;
}
