#pragma once
#include <variant>

ENUM(AnalyticsHandlerType, Tessel = 0, Firebase = 1, Facebook = 2, Adjust = 3, File = 4, Mixpanel = 5, Singular = 6)

using AnalyticsValue = std::variant<std::string, bool, int64_t, double>;
inline std::string ToText(const AnalyticsValue& value) {
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    return std::visit([](auto& plain) { return ToJson(plain); }, value);
}

struct AnalyticsParameter {
    std::string Name;
    AnalyticsValue Value;
};

// Writes the game's statistics. There may be any number of loggers.
class IEventLogger {
public:
    virtual ~IEventLogger() = default;
    virtual void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) = 0;
    virtual std::optional<AnalyticsHandlerType> HandlerType() const { return {}; } // nothing: receives all events
};

// Sends an event to all loggers, to one, or to all except some. Singular receives only events with this target.
inline void LogGameEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters = {},
                         std::optional<AnalyticsHandlerType> target = {},
                         std::initializer_list<AnalyticsHandlerType> excluded = {}) {
    for (auto* logger : Services::All<IEventLogger>()) {
        auto type = logger->HandlerType();
        bool forAll = type != AnalyticsHandlerType::Singular && std::ranges::find(excluded, type) == excluded.end();
        bool wanted = !type || (target ? type == target : forAll);
        if (wanted) logger->LogEvent(name, parameters);
    }
}
