#include "engine/core/Errors.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"

namespace engine {

void ReportError(const std::string& text) { LogError(text); }

void ReportCurrentException(const char* where) {
    try {
        throw;
    } catch (Cancelled&) {
        // a cancelled task is no failure
    } catch (std::exception& e) { ReportError(std::string(where) + ": " + e.what()); } catch (...) {
        ReportError(std::string(where) + ": unknown exception");
    }
}

} // namespace engine
