/*
 * Sends lines at or above the settings' minimum level to the console handler, and weaker ones to
 * LogSilently.
 */
#include "Domains/Core/LoggingService.h"
#include "engine/core/Log.h"

bool LoggingService::IsLogLevelEnabled(LoggingLogLevel level) const {
    return level >= _logSettingsProvider->MinimumLogLevel();
}
void LoggingService::Log(std::string_view text, LoggingLogLevel level, std::string_view tag) {
    if (IsLogLevelEnabled(level)) _console.HandleLog(text, level, tag);
    else LogSilently(LogLevel(int(level)), text, tag); // an error report includes the lines before it
}
// An exception ranks as Critical, so a minimum of Critical still lets it through.
void LoggingService::LogException(const std::exception& exception, std::string_view tag) {
    if (IsLogLevelEnabled(LoggingLogLevel::Critical)) _console.HandleException(exception, tag);
}
