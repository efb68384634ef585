#pragma once
#include <string>

namespace engine {

// Whatever goes wrong is written to the log, and the game goes on.
void ReportError(const std::string& text);
void ReportCurrentException(const char* where); // inside a catch block

template <class F> void Guarded(const char* where, F&& work) {
    try {
        work();
    } catch (...) { ReportCurrentException(where); }
}

} // namespace engine
