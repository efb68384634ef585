/*
 * Writes messages and exceptions to the engine's log. Levels outside Debug to Critical are
 * dropped, and Critical is written as Error.
 */
#include "Domains/Core/ConsoleLogHandler.h"
#include "engine/core/Log.h"

void ConsoleLogHandler::HandleLog(std::string_view message, LoggingLogLevel level, std::string_view tag) {
    if (level < LoggingLogLevel::Debug || level > LoggingLogLevel::Critical) return;
    Log(std::min(LogLevel(int(level)), LogLevel::Error), message, tag);
}
void ConsoleLogHandler::HandleException(const std::exception& exception, std::string_view tag) {
    LogError(exception.what(), tag);
}
