/*
 * Declares the message handler that writes to the engine's log and keeps no state.
 */
#pragma once
#include "Domains/Data/Core/ILogMessageHandler.h"

class ConsoleLogHandler : public ILogMessageHandler {
public:
    void HandleLog(std::string_view message, LoggingLogLevel level, std::string_view tag) override;
    void HandleException(const std::exception& exception, std::string_view tag) override;
};
