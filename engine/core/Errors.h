#pragma once
#include <string>
#include <typeinfo>

namespace engine {

// Whatever goes wrong is written to the log, and the game goes on.
void ReportError(const std::string& text);
void ReportCurrentException(const char* where); // inside a catch block

std::string ClassName(const std::type_info& type);
template <class T> std::string ClassName(const T& object) { return ClassName(typeid(object)); } // as it was made

template <class F> void Guarded(const char* where, F&& work) {
    try {
        work();
    } catch (...) { ReportCurrentException(where); }
}

} // namespace engine
