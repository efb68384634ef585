#include "Domains/Core/LoggingService.h"
#include "engine/core/Log.h"

bool LoggingService::IsLogLevelEnabled(LoggingLogLevel level) const {
    return level >= _logSettingsProvider->MinimumLogLevel();
}

void LoggingService::Log(std::string_view text, LoggingLogLevel level, std::string_view tag) {
    if (!IsLogLevelEnabled(level)) return;
    engine::Log(level == LoggingLogLevel::Critical ? LogLevel::Error : LogLevel(int(level)), text, tag);
}

void LoggingService::LogException(const std::exception& exception, std::string_view tag) {
    Log(exception.what(), LoggingLogLevel::Critical, tag);
}
