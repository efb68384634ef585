/*
 * Listens to the log and passes errors on as exceptions and other lines as messages. The flag
 * makes a second call of InitializeMonitoring do nothing.
 */
#include "Domains/Core/ErrorMonitoringService.h"

#include <stdexcept>

void ErrorMonitoringService::InitializeMonitoring() {
    if (std::exchange(_initialized, true)) return;
    SetLogListener([this](auto level, auto text, auto tag) { HandleLogMessage(level, text, tag); });
}

void ErrorMonitoringService::HandleLogMessage(LogLevel level, std::string_view text, std::string_view tag) {
    if (level == LogLevel::Error) _reports->HandleException(std::runtime_error(std::string(text)), tag);
    else _reports->HandleLog(text, LoggingLogLevel(int(level)), tag);
}
