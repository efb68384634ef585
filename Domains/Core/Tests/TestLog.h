/*
 * Offers itself to a scope as the log settings and adds the logging service there, so a test can
 * log through the scope and count the caught lines.
 */
#pragma once
#include "Domains/Core/LoggingService.h"
#include "engine/core/Log.h"

// The game's log with everything in it, caught instead of printed.
struct TestLog : ILogSettingsProvider {
    LoggingLogLevel Lowest = LoggingLogLevel::Debug;
    LogCatcher Caught;
    explicit TestLog(Services& scope) {
        scope.Offer<ILogSettingsProvider>(*this);
        scope.Add<LoggingService, ILoggingService>();
    }
    LoggingLogLevel MinimumLogLevel() const override { return Lowest; }
    // Counts lines, not occurrences: a line that holds the text twice counts once.
    int Count(std::string_view text) const {
        return int(std::ranges::count_if(Caught.Lines(), [&](auto& line) { return line.find(text) != line.npos; }));
    }
};
