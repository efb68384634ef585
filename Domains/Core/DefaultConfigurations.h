#pragma once
#include "Domains/Data/Core/EnvironmentUtils.h"
#include "Domains/Data/Core/ILoggingService.h"

struct EnvironmentLogSetting {
    ::EnvironmentType EnvironmentType;
    LoggingLogLevel LogLevel;
};

// Settings that are needed before any configuration is loaded: the lowest log level on the console, for each
// environment.
class DefaultConfigurations : public Service, public ILogSettingsProvider {
public:
    LoggingLogLevel MinimumLogLevel() const override {
        for (auto& setting : EnvironmentLogSettings)
            if (setting.EnvironmentType == EnvironmentUtils::GetEnvironmentType()) return setting.LogLevel;
        return LoggingLogLevel::Error;
    }

private:
    static constexpr EnvironmentLogSetting EnvironmentLogSettings[] = {
        {EnvironmentType::Development, LoggingLogLevel::Debug}};
};
