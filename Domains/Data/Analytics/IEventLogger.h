#pragma once

struct AnalyticsParameter {
    std::string Name, Value;
};

// Counts what happens in the game, for those who tune it. Any number of them may listen; none is needed.
class IEventLogger {
public:
    virtual ~IEventLogger() = default;
    virtual void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) = 0;
};

inline void LogGameEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters = {}) {
    for (auto* logger : Services::All<IEventLogger>()) logger->LogEvent(name, parameters);
}
