#pragma once
#include <functional>
#include <string>

namespace engine {

// One place for everything that went wrong: it is reported and the game goes on.
void ReportError(const std::string& text);
void ReportCurrentException(const char* where); // inside a catch block
extern std::function<void(const std::string&)> OnError;

template <class F> void Guarded(const char* where, F&& work) {
    try {
        work();
    } catch (...) { ReportCurrentException(where); }
}

} // namespace engine
