#pragma once

ENUM(AnalyticsHandlerType, Tessel = 0, Firebase = 1, Facebook = 2, Adjust = 3, File = 4, Mixpanel = 5, Singular = 6)

struct AnalyticsParameter {
    std::string Name, Value;
};

// Counts what happens in the game, for those who tune it. Any number of them may listen; none is needed.
class IEventLogger {
public:
    virtual ~IEventLogger() = default;
    virtual void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) = 0;
    virtual std::optional<AnalyticsHandlerType> HandlerType() const { return {}; } // none: it hears everything
};

// For all of them, or for one only.
inline void LogGameEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters = {},
                         std::optional<AnalyticsHandlerType> target = {}) {
    for (auto* logger : Services::All<IEventLogger>())
        if (!target || !logger->HandlerType() || logger->HandlerType() == target) logger->LogEvent(name, parameters);
}
