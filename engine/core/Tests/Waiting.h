#pragma once
// Runs frames until work on other threads or real sockets is done.
#include "engine/core/Loop.h"
#include <chrono>
#include <thread>

inline void PassTime() {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    engine::Loop::Frame(1 / 60.f);
}

template <class T> T Finished(engine::Task<T> task) {
    while (!task.Done()) PassTime();
    task.State()->Rethrow();
    if constexpr (!std::is_void_v<T>) return std::move(task.State()->Value.value());
}
