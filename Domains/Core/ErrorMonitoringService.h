#pragma once
#include "Domains/Data/Core/ILogMessageHandler.h"
#include "engine/core/Log.h"

// Listens to the whole log, including lines of the engine, so that every error on a player's device is reported.
class ErrorMonitoringService : public Service {
public:
    void InitializeMonitoring();
    void Dispose() override { SetLogListener({}); }

private:
    void HandleLogMessage(LogLevel level, std::string_view text, std::string_view tag);

    bool _initialized = false;
    Inject<ILogMessageHandler> _reports;
};
