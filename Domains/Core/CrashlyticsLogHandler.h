#pragma once
#include "Domains/Data/Core/ILogMessageHandler.h"
#include "Domains/Data/Core/IVersion.h"
#include "platform/crashes/ICrashReporter.h"

// Sends exceptions as crash reports. Each report contains the log lines before it.
class CrashlyticsLogHandler : public Service, public ILogMessageHandler {
public:
    void Start() override;
    void HandleLog(std::string_view message, LoggingLogLevel level, std::string_view tag) override;
    void HandleException(const std::exception& exception, std::string_view tag) override;

private:
    Inject<ICrashReporter> _crashReporter;
    Inject<IVersion> _version;
};
