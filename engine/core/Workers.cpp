#include "engine/core/Workers.h"
#include <algorithm>

namespace engine {

static std::mutex listed;
static std::vector<Workers*>& All() { // never freed, because Workers may outlive all other statics
    static auto& all = *new std::vector<Workers*>;
    return all;
}

Workers::Workers(int threads) {
    {
        std::lock_guard mine(listed);
        All().push_back(this);
    }
    for (int i = 0; i < threads; ++i) _threads.emplace_back([this] { Run(); });
}

Workers::~Workers() {
    {
        std::scoped_lock mine(listed, _mutex);
        std::erase(All(), this);
        _stop = true;
    }
    _wake.notify_all();
    for (auto& thread : _threads) thread.join();
}

void Workers::Add(std::function<void()> job) {
    {
        std::lock_guard mine(_mutex);
        _jobs.push_back(std::move(job));
    }
    _wake.notify_one();
}

bool Workers::AwaitAll(std::chrono::milliseconds longest) {
    std::unique_lock mine(_mutex);
    return _idle.wait_for(mine, longest, [this] { return _jobs.empty() && !_working; });
}

void Workers::AwaitEverybody() {
    std::lock_guard mine(listed);
    for (auto* workers : All()) workers->AwaitAll(std::chrono::minutes(1));
}

void Workers::Run() {
    for (;;) {
        std::unique_lock mine(_mutex);
        _wake.wait(mine, [this] { return _stop || !_jobs.empty(); });
        if (_jobs.empty()) return;
        auto job = std::move(_jobs.front());
        _jobs.pop_front();
        ++_working;
        mine.unlock();
        job();
        job = nullptr;
        mine.lock();
        if (!--_working) _idle.notify_all();
    }
}

} // namespace engine
