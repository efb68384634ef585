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

// Counts what happens in the game, for those who tune it. Any number of them may listen; none is needed.
class IEventLogger {
public:
    virtual ~IEventLogger() = default;
    virtual void LogEvent(const std::string& name, const std::vector<AnalyticsParameter>& parameters) = 0;
    virtual std::optional<AnalyticsHandlerType> HandlerType() const { return {}; } // none: it hears everything
};

// For all of them, for one only, or for all but some. Those who brought the player hear only what is meant for them.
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
