#include "engine/core/Errors.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include <cxxabi.h>

namespace engine {

std::string ClassName(const std::type_info& type) {
    int bad = 0;
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &bad),
                                                     &std::free);
    return name ? name.get() : type.name();
}

void ReportCurrentException(const char* where) {
    try {
        throw;
    } catch (Cancelled&) {
        // cancelling a task isn't a failure
    } catch (std::exception& e) { LogError(std::string(where) + ": " + e.what()); } catch (...) {
        LogError(std::string(where) + ": unknown exception");
    }
}

} // namespace engine
