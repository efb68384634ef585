#pragma once
#include "Domains/Data/Core/EnvironmentUtils.h"
#include "Domains/Data/Core/ILoggingService.h"

struct EnvironmentLogSetting {
    ::EnvironmentType EnvironmentType;
    LoggingLogLevel LogLevel;
};

// What is decided before any configuration is read: how much each build environment tells on the console.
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
