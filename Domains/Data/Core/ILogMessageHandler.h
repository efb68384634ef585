#pragma once
#include "Domains/Data/Core/ILoggingService.h"

// Receives the lines of the log, for example to print them.
class ILogMessageHandler {
public:
    virtual ~ILogMessageHandler() = default;
    virtual void HandleLog(std::string_view message, LoggingLogLevel level, std::string_view tag) = 0;
    virtual void HandleException(const std::exception& exception, std::string_view tag) = 0;
};
