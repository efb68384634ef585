/*
 * Declares a logging service that compares each line with a level asked from the settings and
 * hands what passes to a console handler of its own.
 */
#pragma once
#include "Domains/Core/ConsoleLogHandler.h"

class LoggingService : public Service, public ILoggingService {
public:
    bool IsLogLevelEnabled(LoggingLogLevel level) const override;
    void Log(std::string_view text, LoggingLogLevel level, std::string_view tag) override;
    void LogException(const std::exception& exception, std::string_view tag) override;

private:
    Inject<ILogSettingsProvider> _logSettingsProvider; // asked for each line, because the level may change
    ConsoleLogHandler _console;
};
