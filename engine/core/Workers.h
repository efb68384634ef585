#pragma once
#include "engine/core/Task.h"
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

// Threads with a queue of their own: what must not wait behind the long jobs of others. They begin in the order of the
// queue, and whoever deletes them waits until it is empty.
class Workers {
public:
    explicit Workers(int threads);
    ~Workers();
    void Add(std::function<void()> job);
    bool AwaitAll(std::chrono::milliseconds longest); // false: they are still busy
    static void AwaitEverybody();                     // all that exist

private:
    void Run();
    std::mutex _mutex;
    std::condition_variable _wake, _idle;
    int _working = 0;
    std::deque<std::function<void()>> _jobs;
    bool _stop = false;
    std::vector<std::thread> _threads;
};

} // namespace engine
