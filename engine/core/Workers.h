#pragma once
#include "engine/core/Task.h"
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

// Threads with their own queue, for work that mustn't wait behind other long jobs. Jobs start in the order in which
// they were added. The destructor waits until the queue is empty.
class Workers {
public:
    explicit Workers(int threads);
    ~Workers();
    void Add(std::function<void()> job);
    bool AwaitAll(std::chrono::milliseconds longest); // returns false if the threads are still busy
    static void AwaitEverybody();                     // waits for the threads of all Workers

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
