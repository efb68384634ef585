#pragma once
#include <exception>

ENUM(LoggingLogLevel, Debug, Info, Warning, Error, Critical)

class ILogSettingsProvider {
public:
    virtual ~ILogSettingsProvider() = default;
    virtual LoggingLogLevel MinimumLogLevel() const = 0;
};

// Writes to the same log as the functions LogInfo, LogWarning and LogError, but also takes a level, a value or an
// exception. If a text takes long to build, check IsLogLevelEnabled first.
class ILoggingService {
public:
    virtual ~ILoggingService() = default;
    virtual bool IsLogLevelEnabled(LoggingLogLevel level) const = 0;
    virtual void Log(std::string_view text, LoggingLogLevel level, std::string_view tag = {}) = 0;
    virtual void LogException(const std::exception& exception, std::string_view tag = {}) = 0;

    // Logs any value that a record may hold. It is turned into text only if the level is enabled.
    template <class T>
        requires(!std::is_convertible_v<const T&, std::string_view>)
    void Log(const T& value, LoggingLogLevel level, std::string_view tag = {}) {
        if (IsLogLevelEnabled(level)) Log(std::string_view(ToJson(value, true)), level, tag);
    }
    void LogInfo(std::string_view text, std::string_view tag = {}) { Log(text, LoggingLogLevel::Info, tag); }
    void LogWarning(std::string_view text, std::string_view tag = {}) { Log(text, LoggingLogLevel::Warning, tag); }
    void LogError(std::string_view text, std::string_view tag = {}) { Log(text, LoggingLogLevel::Error, tag); }
};
