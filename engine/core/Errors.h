#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

// Logs the exception, so that the game can go on. Call it inside a catch block.
void ReportCurrentException(const char* where);

std::string ClassName(const std::type_info& type);
// The name of the derived class.
template <class T> std::string ClassName(const T& object) { return ClassName(typeid(object)); }
template <class T> consteval std::string_view TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    auto start = text.find("T = ") + 4;
    return text.substr(start, text.size() - start - 1);
}

template <class F> void Guarded(const char* where, F&& work) {
    try {
        work();
    } catch (...) { ReportCurrentException(where); }
}

} // namespace engine
